// Checks that a room imports only rooms that stand before it. The types of service calls are everybody's.
import { readdirSync, readFileSync } from 'node:fs'
import { join, sep } from 'node:path'

const order = `
  account notes player live answering contests course downloads orders materials product play reading tutor
  practice records reports learning messages rewards discover vocabulary assessment my home`
  .trim()
  .split(/\s+/)

const files = readdirSync('src/features', { recursive: true }).filter((file) => /(?<!\.test)\.(ts|vue)$/.test(file))

for (const file of files) {
  const [room] = file.split(sep)
  const path = join('src/features', file)
  for (const [index, line] of readFileSync(path, 'utf8').split('\n').entries()) {
    const [, other] = /'@\/features\/(\w+)\/(?!calls')/.exec(line) ?? []
    if (!other || order.indexOf(other) <= order.indexOf(room)) continue
    console.log(
      `${path}:${index + 1}: ${other} stands above ${room}: open its page by path, or move down what both need`,
    )
    process.exitCode = 1
  }
}
