/** What another page asks the learning-centre tab to show next: one of its views, and a tab of its materials, -1 for the last. */
export const globalData: { plan?: number; fileIndex?: number } = {}
