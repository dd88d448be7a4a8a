import { afterAll, vi } from 'vitest'

// What a test has made the app load may still be on its way, and would find its world gone.
afterAll(() => vi.dynamicImportSettled())
