// What lists say that stand in both generations.

export const NO_ERRORS_YET = '交卷后，做错的题会自动收进这里'
export const NO_MARKS_YET = '课程含主观题批改的，交卷后由老师批阅，结果会出现在这里'
