import { request as ours } from '@/core/requests/request'
import { uChooseFile, uChooseImage, uUploadFile, uUploadImg } from '@/core/requests/uploads'

/** Also for others it is the one service, not a copy. */
export const request = Object.assign(ours, { uChooseFile, uChooseImage, uUploadFile, uUploadImg })
