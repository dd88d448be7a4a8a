import { config } from '@/config'

/** The address of a row of beeps: "-" is a long one, "." a short one. */
export const signalAddress = (beeps: string) => `${config.hosts.staticUrl}/sounds/signal.wav?beeps=${beeps}`
