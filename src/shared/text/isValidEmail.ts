// The shortest piece that every address contains. Spelling out the whole address would find the same, in quadratic
// time.
const AROUND_THE_AT_SIGN = /[a-z0-9!#$%&'*+/=?^_`{|}~-]@[a-z0-9](?:[a-z0-9-]*[a-z0-9])?\.[a-z0-9]/;

/** Whether an address stands anywhere in the text: a hint for forms, not a check of what may be stored or mailed to. */
export const isValidEmail = (text: string | null | undefined): boolean =>
  AROUND_THE_AT_SIGN.test(text?.toLowerCase() ?? '');
