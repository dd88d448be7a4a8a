// @vitest-environment node
import { spawnSync } from 'node:child_process'
import { cpSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join, resolve } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'

/**
 * A small project in which some lines break a rule and others come close without doing so. The
 * tests expect exact line numbers, so a line added above another shifts what they must name. Both
 * `src` and `service` have to exist, since links.mjs reads the two folders.
 */
const sources = {
  'src/kit/app.ts': "import './http'",
  'src/kit/http.ts': "import '@/config/pages'",
  'src/kit/ui/Layers.vue': "<script setup>\nimport '../app'\n</script>",
  'src/core/request.ts': "import '@/kit/http'\nimport '../features/exam/examHelper'",
  'src/core/time.ts': "import './view'",
  'src/core/view.ts': "import './time'",
  'src/features/exam/examHelper.ts': "import '@/core/request'",
  'src/features/exam/pages/Exam.vue': "<script setup>\nimport '../examHelper'\n</script>",
  'src/features/exam/links.ts': "open(\n  link('/sub/exam/main/a/a'),\n)\nopen(\n  '/sub/exam/main/a/a',\n)",
  'src/features/course/useCourse.ts': "import '@/features/exam/examHelper'\nimport '../exam/pages/Exam.vue'",
  'service/calls/exam.ts':
    "import type {} from '@/features/exam/calls'\nimport '@/core/request'\nimport '../../src/core/time'",
  'src/components/content/RichText.vue': '<template><p v-html="text" /></template>',
  'src/components/Notice.vue':
    '<template>\n<p v-html="text" />\n<p v-for="row in rows" />\n<label for="name" />\n</template>',
}

const house = mkdtempSync(join(tmpdir(), 'quzo-lint-'))
afterAll(() => rmSync(house, { recursive: true }))
// The linter runs inside the temporary folder, so the project's real settings are copied there and
// the tests judge those.
beforeAll(() => {
  for (const file of ['.oxlintrc.json', 'tsconfig.json']) cpSync(file, join(house, file))
  for (const [file, text] of Object.entries(sources)) {
    mkdirSync(dirname(join(house, file)), { recursive: true })
    writeFileSync(join(house, file), text)
  }
})

/** Lines that a checker complains of, as in "src/core/request.ts:2". */
function refused(rule: RegExp, command: string, ...args: string[]) {
  // The command is resolved against the project, but runs in the temporary folder, where the
  // checkers' relative paths such as `src` lead to the samples.
  const { stdout } = spawnSync(resolve(command), args, { cwd: house, encoding: 'utf8' })
  const lines = stdout.split('\n').filter((line) => rule.test(line))
  // Keeps file and line alone: "a.ts:2:8: text" becomes "a.ts:2". Two complaints about one line
  // count once, and sorting makes the order independent of the checker's.
  return [...new Set(lines.map((line) => line.split(':', 2).join(':')))].toSorted()
}

test('imports go up the house and never into the pages of another room', () => {
  expect(refused(/no-restricted-imports/, 'node_modules/.bin/oxlint', '--format=unix')).toEqual([
    'service/calls/exam.ts:2',
    'service/calls/exam.ts:3',
    'src/core/request.ts:2',
    'src/features/course/useCourse.ts:2',
    'src/kit/http.ts:1',
  ])
})

// Asks only that time.ts be among the complaints, as view.ts is part of the same circle.
test('modules never import each other in a circle', () => {
  expect(refused(/no-cycle/, 'node_modules/.bin/oxlint', '--format=unix')).toContain('src/core/time.ts:1')
})

test('only <RichText> shows markup from outside, and rows of a list have keys', () => {
  expect(refused(/./, process.execPath, resolve('scripts/lib/templates.mjs'))).toEqual([
    'src/components/Notice.vue:2',
    'src/components/Notice.vue:3',
  ])
})

test('the app names its pages by link() alone', () => {
  expect(refused(/./, process.execPath, resolve('scripts/lib/links.mjs'))).toEqual(['src/features/exam/links.ts:5'])
})
