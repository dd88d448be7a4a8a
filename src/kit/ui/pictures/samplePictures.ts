/** Sky above, sky at the horizon, ground, sun. */
const moments = [
  ['#c9dcff', '#fff3df', '#6f8fd8', '#ffb45e'],
  ['#8fb7ff', '#eaf3ff', '#4a74d6', '#fff6c8'],
  ['#5d7fd6', '#ffd9b8', '#2f4a8f', '#ff8f5e'],
  ['#13204d', '#48609f', '#0b1433', '#e9eeff'],
  ['#b9d9d2', '#f7f4e4', '#4f8f83', '#ffd27a'],
  ['#c3c8de', '#f6e6ee', '#6d6f9c', '#ff9aa8'],
] as const

/** A railway that runs towards the sun. */
function draw(pen: CanvasRenderingContext2D, width: number, height: number, moment: (typeof moments)[number]) {
  const [above, below, ground, sun] = moment
  const horizon = height * 0.58
  const middle = width / 2
  const sky = pen.createLinearGradient(0, 0, 0, horizon)
  sky.addColorStop(0, above)
  sky.addColorStop(1, below)
  pen.fillStyle = sky
  pen.fillRect(0, 0, width, horizon)
  pen.fillStyle = sun
  pen.beginPath()
  pen.arc(middle, horizon, width * 0.16, Math.PI, 0)
  pen.fill()
  pen.fillStyle = ground
  pen.fillRect(0, horizon, width, height - horizon)

  pen.strokeStyle = below
  pen.lineCap = 'round'
  for (let depth = 0.04; depth < 1.1; depth *= 1.32) {
    const y = horizon + depth * (height - horizon)
    pen.lineWidth = depth * width * 0.03
    pen.beginPath()
    pen.moveTo(middle - depth * width * 0.34, y)
    pen.lineTo(middle + depth * width * 0.34, y)
    pen.stroke()
  }
}

/** The pictures that the album of a phone on the desktop begins with. */
export const samplePictures = () =>
  Promise.all(
    moments.map((moment, index) => {
      const canvas = document.createElement('canvas')
      const [width, height] = index % 2 ? [1200, 900] : [900, 1200]
      Object.assign(canvas, { width, height })
      draw(canvas.getContext('2d')!, width, height, moment)
      return new Promise<Blob>((resolve) => canvas.toBlob((picture) => resolve(picture!), 'image/jpeg', 0.85))
    }),
  )
