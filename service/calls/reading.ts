/*
 * Looks up an e-book by id and answers with its name, author and subject name, or refuses.
 */
import { api } from '@/config/api'
import { handlers, refuse } from '../protocol/answers'
import { ebookOf } from '../world/ebooks'

export default handlers({
  [api.NewCourse.EBOOK_DETAIL]: ({ params: { id } }) => {
    const book = ebookOf(id)
    if (!book) return refuse('NO_EBOOK', '电子书不存在')
    return { name: book.name, author: book.author, subjectName: book.subjectName }
  },
})
