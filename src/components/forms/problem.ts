import { uChooseImage } from '@/core/requests/uploads'

export const longestText = 500
export const mostPictures = 5

/** The pictures of a problem, and as many newly picked ones as fit. */
export async function withMorePictures(pictures: string[]) {
  const added = await uChooseImage(mostPictures - pictures.length, { module: 'question' })
  return [...pictures, ...added].slice(0, mostPictures)
}
