import { wire } from '@/kit/network/wire'

/** Asks for a picture before the page that shows it is drawn. */
export function fetchPicture(src?: string) {
  const address = src && wire(src)
  if (address) new Image().src = address
}
