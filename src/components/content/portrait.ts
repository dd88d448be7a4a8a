import { config } from '@/config'

/** Somebody's picture, or that of anybody where they have none. */
export const portraitOf = (picture?: string) => picture || `${config.hosts.staticUrl}/files/toux.png`
