import { appConfigService as ours, loadRecord, valuesOf, type ConfigNode } from '@/core/edition/appConfigService'

export const appConfigService = {
  ...ours,

  /** The values below a record's "app_param" node. */
  async getConfig(code: string) {
    const root = await loadRecord(code)
    const node = findParams(root?.children ?? [])
    if (!node) return {}
    return { param: node.children?.length ? node.children.map(valuesOf) : valuesOf(node) }
  },
}

/** The last node named "app_param"; nothing below one counts. */
function findParams(nodes: ConfigNode[]): ConfigNode | undefined {
  return nodes
    .map((node) => (node.code === 'app_param' ? node : findParams(node.children ?? [])))
    .findLast((node) => node !== undefined)
}
