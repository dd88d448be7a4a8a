/*
 * Answers calls for the user's profile and for a subject's level; the profile leaves out the
 * password, levels and outside ids.
 */
import { api } from '@/config/api'
import { handlers } from '../answers'
import { levelOf } from '../world/people'

const sexNames = { M: '男', F: '女', U: '未知' }

export default handlers({
  [api.User.LOAD_USER_INFO]: ({ me }) => {
    const { password: _password, levels: _levels, openid: _openid, unionid: _unionid, ...shown } = me
    return { ...shown, sexName: sexNames[me.sex], showName: me.nickName }
  },

  [api.NewUser.USERROOT]: ({ learner, params }) => levelOf(learner, params.subjectPath),
})
