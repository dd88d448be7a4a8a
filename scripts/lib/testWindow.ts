import { BroadcastChannel } from 'node:worker_threads'
import { afterAll, vi } from 'vitest'

// Node has one, but the window that each test file gets for itself doesn't.
Object.assign(globalThis, { BroadcastChannel })

// What a test has made the app load may still be on its way, and would find its world gone.
afterAll(() => vi.dynamicImportSettled())
