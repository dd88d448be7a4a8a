import { defineAsyncComponent, type Component } from 'vue'

/**
 * A part of a page whose code comes by `import()`. What was lost in a tunnel is asked for again until it is there, since
 * nothing else would fill its place before the next start.
 */
export const latePart = <Part extends Component>(load: () => Promise<{ default: Part }>) =>
  defineAsyncComponent<Part>({
    loader: load,
    onError: (_error, retry, _fail, attempts) => setTimeout(retry, 2000 * attempts),
  })
