/* global bridge -- comes with bridge.js */
;(() => {
  const find = (id) => document.getElementById(id)
  let link = ''
  let kind = 0
  let commonParams = ''
  let isOpening = false

  // Until there is an advertisement, the page shows whose app it is.
  const app = new URLSearchParams(location.search)
  find('name').textContent = app.get('name')
  for (const event of ['load', 'error']) find('img').addEventListener(event, () => (document.body.className = 'ready'))
  for (const id of ['img', 'icon']) find(id).src = app.get('icon')

  /** The app calls this as soon as it has an advertisement. */
  window.setImgUrl = (imgUrl, url, type, param) => {
    link = url
    kind = Number(type)
    commonParams = param
    const picture = new Image()
    picture.onload = () => {
      find('img').src = imgUrl
      find('img').classList.remove('sign')
      find('footer').hidden = false
    }
    picture.src = imgUrl
  }

  let seconds = 4
  setInterval(() => {
    if (seconds > 0) find('info').textContent = --seconds
  }, 1000)

  document.addEventListener('bridgeready', () => {
    onTap('timer', () => {
      void bridge.setItem('startAct', 'skip')
      void bridge.hide()
    })
    onTap('img', () => {
      void bridge.setItem('startAct', 'click')
      openLink()
      setTimeout(() => bridge.hide(), 100)
    })
  })

  /** Scripts don't tap. */
  const onTap = (id, listener) => find(id).addEventListener('click', ({ isTrusted }) => isTrusted && listener())

  function openLink() {
    if (!link || isOpening) return
    isOpening = true
    setTimeout(() => (isOpening = false), 1000)
    if (/^http/i.test(link)) openPage(containerOf(link))
    else if (/^wxxcx:/i.test(link)) void openMiniProgram(link)
    else openPage(link)
  }

  function openPage(path) {
    const open = { 1: bridge.redirectTo, 2: bridge.switchTab, 3: bridge.reLaunch }[kind] ?? bridge.openPage
    void open(path)
  }

  function containerOf(address) {
    const page = address.includes('mokao') ? 'webload' : 'webload_b'
    return `/pages/main/comm/webload/${page}?url=${encodeURIComponent(address)}&isParam=1`
  }

  /** The link reads "wxxcx://id:gh_1|path:pages/index|type:0", its parts in any order. */
  async function openMiniProgram(address) {
    const parts = address.slice('wxxcx://'.length).split('|')
    const read = (label) => parts.find((part) => part.startsWith(label))?.slice(label.length) ?? ''
    const path = read('path:')
    const params = path.includes('?') ? commonParams.replace('?', '&') : commonParams
    const services = await bridge.getShareServices()
    if (services.some(({ id }) => id === 'weixin'))
      await bridge.launchMiniProgram({ id: read('id:'), path: path + params, type: Number(read('type:')) })
    else await bridge.showToast('跳转微信小程序失败!')
  }
})()
