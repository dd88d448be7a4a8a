import type phosphor from '@iconify-json/ph/icons.json'

/** Phosphor's names. The weight belongs to the name: `star`, `star-duotone`, `star-fill`, `star-bold`. */
export type IconName = keyof typeof phosphor.icons

type Drawing = [outline: string, pale?: string]

const drawings = new Map<string, Drawing>()

/** Called by every file that names icons; the build adds the call. */
export function addIcons(icons: Record<string, Drawing>) {
  for (const [name, drawing] of Object.entries(icons)) drawings.set(name, drawing)
}

export function drawingOf(name: IconName): Drawing {
  const drawing = drawings.get(name)
  if (!drawing && import.meta.env.DEV) {
    throw new Error(`Icon "${name}": write its whole name as a string in a file that speaks of icons`)
  }
  return drawing ?? ['']
}
