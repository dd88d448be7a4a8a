import { api } from '@/config/api'
import { handlers } from '../../protocol/answers'
import { store } from '../../world/people/uploads'

export default handlers({
  [api.Upload.IMG]: ({ world, files }) => store(world, files[0]),
  // Every file comes in a call of its own, and is answered as a list.
  [api.Upload.IMGS]: async ({ world, files }) => [await store(world, files[0])],
  [api.Upload.FILE]: ({ world, files }) => store(world, files[0]),
})
