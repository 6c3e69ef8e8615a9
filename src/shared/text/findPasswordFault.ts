import { passwordMinimumLength } from '../constants/credentials';

/** The key of the words for the first rule that a new password breaks. They take the least length as `count`. */
export function findPasswordFault(password: string) {
  if (/\s/.test(password)) return 'COMMON_ERROR_MESSAGES.PASSWORD_HAS_SPACES';
  if (password.length < passwordMinimumLength) return 'COMMON_ERROR_MESSAGES.PASSWORD_TOO_SHORT';
  if (!/[a-z]/i.test(password)) return 'COMMON_ERROR_MESSAGES.PASSWORD_LACKS_LETTER';
  if (!/\d/.test(password)) return 'COMMON_ERROR_MESSAGES.PASSWORD_LACKS_NUMBER';
  return undefined;
}
