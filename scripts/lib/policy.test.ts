/*
 * Passes a tiny page through the content policy, then through the service's own rewriting, and
 * expects the policy gone afterwards.
 */
import { withWire } from '@service/server/page'
import { expect, it } from 'vitest'
import { withPolicy } from './policy'

it('lets a build for hosts elsewhere reach the local service where that one serves it', () => {
  const page = withPolicy('<head><script>start()</script></head>')
  expect(page).toContain('Content-Security-Policy')
  expect(withWire(page)).toMatch(/^<head>\s*<script>start\(\)<\/script><script [^>]*id="kit-wire">/)
})
