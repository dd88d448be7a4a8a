const hour = Number(
  new Intl.DateTimeFormat('en', { hour: 'numeric', hourCycle: 'h23', timeZone: 'Asia/Shanghai' }).format(),
)

/**
 * Where tests take place: in Shanghai, unless midnight is near there, which would fall between two steps of a test. Their
 * workers, the service and the phone go by it too, or they would disagree about what day it is.
 */
export const testZone = (process.env['QUZO_ZONE'] ??= [23, 0].includes(hour) ? 'Asia/Dubai' : 'Asia/Shanghai')
process.env['TZ'] = testZone
