/*
 * Offers every release for download as app and as patch. Paths come from the list of releases at
 * load, contents from packageFile on request.
 */
import { openHandlers } from '../protocol/answers'
import { Content } from '../protocol/content'
import { typeOf } from '../protocol/mime'
import { packageFile, packagePath, releases } from '../world/home/releases'

const kinds = ['app', 'patch'] as const

export default openHandlers(
  Object.fromEntries(
    kinds.flatMap((kind) =>
      releases.map((version) => {
        const path = packagePath(kind, version)
        return [path, () => new Content(typeOf(path), packageFile(kind, version))]
      }),
    ),
  ),
)
