/*
 * Adds `getHost` from the address module to the core navigation object.
 */
import { getHost } from '@/core/navigation/address'
import { route as ours } from '@/core/navigation/route'

export const route = { ...ours, getHost }
