// Runs a command of this folder. Node.js versions that can't read the others must be able to read this file.
const [major, minor] = process.versions.node.split('.').map(Number)
if (major < 20 || (major === 20 && minor < 19)) {
  const found = process.versions.node
  console.error(`\nQUZO needs Node.js 20.19 or newer, this is ${found}. Install it from your system or nodejs.org.`)
  process.exit(1)
}
void import(`./${process.argv[2]}.mjs`)
