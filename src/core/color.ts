import { config } from '@/config'

export const { color } = config
