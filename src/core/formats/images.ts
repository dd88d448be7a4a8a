const defaultImage = '/static/images/comm/default.png'

export const setImgUrl = (path = '') => path || defaultImage

/** The same picture from the newer set. Pictures of the services have one set only. */
export function setImgUrlNew(path = ''): string {
  const image = setImgUrl(path)
  if (image.includes('https://')) return image
  const folder = image.includes('/images/') ? 'images' : 'tabbar'
  return image.replace(`/${folder}/`, `/${folder}_new/`)
}
