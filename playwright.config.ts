import { defineConfig, devices } from '@playwright/test'
import { chromium } from './scripts/lib/machine.mjs'
import { testZone } from './scripts/lib/testZone.mjs'

/**
 * Takes the place of Playwright's own list, of which it keeps what matters here. The last two are pop-ups of an address
 * bar that nobody sees; they cost each test two seconds of a processor.
 */
const unwanted = ['HttpsUpgrades', 'PaintHolding', 'OptimizationHints', 'WebUIOmniboxPopup', 'WebUIOmniboxAimPopup']

const [width = 390, height = 844] = process.env['QUZO_SCREEN']?.split('x').map(Number) ?? []

/** Journeys that are made once more with services that say no more than they must. */
const onAnyService = [
  'keeps every answer through a broken network',
  'handed in elsewhere',
  'through one order and one payment',
  'whose reply is lost, is paid once',
  'booking whose reply is lost',
  'why a lesson does not play',
  'enters the room of 计算题自习室',
  'handout is read on',
  'offered no retry',
]

export default defineConfig<{ isBare: boolean }>({
  testDir: 'e2e',
  // The longest come first, so that none runs alone at the end. Journeys keep the processor busy; the walk over all pages
  // mostly waits, so it goes on beside them.
  projects: [
    { name: 'weeks', testMatch: 'week.spec.ts' },
    { name: 'journeys', testIgnore: ['week.spec.ts', 'everyPage.spec.ts'], workers: '100%' },
    { name: 'bare', grep: new RegExp(onAnyService.join('|')), use: { isBare: true } },
    { name: 'pages', testMatch: 'everyPage.spec.ts' },
  ],
  fullyParallel: true,
  forbidOnly: Boolean(process.env['CI']),
  reporter: 'list',
  // A busy machine takes its time. What passes only the second time is named as flaky at the end.
  retries: 1,
  workers: Number(process.env['QUZO_WORKERS']) || '150%',
  timeout: 90_000,
  expect: { timeout: 15_000 },
  webServer: {
    command: 'node scripts/start.mjs --controls',
    env: { PORT: '9100', QUZO_TESTS: 'yes' }, // or the next free port
    timeout: 5 * 60_000, // after an edit it builds the app first
    wait: { stdout: /localhost:(?<quzo_port>\d+)/ },
  },
  use: {
    ...devices['Pixel 7'],
    viewport: { width, height },
    screen: { width, height }, // which tells how the device is held
    deviceScaleFactor: 1,
    locale: 'zh-CN',
    timezoneId: testZone,
    baseURL: `http://localhost:${process.env['QUZO_PORT']}`,
    actionTimeout: 45_000,
    serviceWorkers: 'block',
    reducedMotion: 'reduce',
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: chromium(),
      args: [
        `--disable-features=${unwanted.join()}`,
        '--disable-site-isolation-trials', // in a frame with a process of its own, an emulated tap lands too high
        '--disable-gpu',
        '--disable-quic',
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
        '--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE localhost, EXCLUDE 127.0.0.1',
      ],
    },
  },
})
