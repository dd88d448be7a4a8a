import { openHandlers } from '../protocol/answers'
import { html, page } from '../protocol/document'
import { chapterOf, videoOf } from '../world/courses/courses'
import { filmAddress } from '../world/courses/films'

export default openHandlers({
  /** A lesson that anybody may try, named by its video. */
  'nstu/sub/course/playAudition/playAudition': ({ world, params }) => {
    const video = videoOf(world, params['courseItemId'])
    const chapter = chapterOf(world, video?.chapterId)
    if (!video || !chapter?.isTrial) return page('试看课程', html`<p>本节课程不提供试看。</p>`)
    return page(
      chapter.title,
      html`<video
          controls
          playsinline
          width="100%"
          src="../../../..${new URL(filmAddress(video.film)).pathname}"
        ></video>
        <p>试看结束后，报名即可学习全部课程。</p>`,
    )
  },
})
