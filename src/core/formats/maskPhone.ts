/** "13800000001" becomes "138****0001". */
export const maskPhone = (phone = '') => phone.replace(/^(...).{4}(.{0,4}).*/, '$1****$2')
