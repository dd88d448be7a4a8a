import { config } from '@/config'

/** Films that explain a question, by the id that the question names. */
export const films = ['critical-path', 'earned-value']

export const filmAddress = (videoId: string) =>
  films.includes(videoId) ? `${config.hosts.staticUrl}/films/${videoId}.mp4` : ''

/** The address of a row of beeps: "-" is a long one, "." a short one. */
export const signalAddress = (beeps: string) => `${config.hosts.staticUrl}/sounds/signal.wav?beeps=${beeps}`
