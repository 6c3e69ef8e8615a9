/*
 * Turns a compact table of codes and statuses into frozen error records with English fallback
 * words and translation keys. Errors are recognised by `code` alone, through `errorRecordByCode`
 * and `isError`, so a copy or a parsed record still matches. `describedError` and `errorWithText`
 * make such copies with another description and leave the shared records as they are.
 */
import { errorTexts } from '../texts/errorTexts';
import { fillText, type TextValues } from '../texts/fillText';
import type { StartTextKey, TextKey } from '../texts/TextKey';

/**
 * A plain object, not an `Error`: it has no stack, and `instanceof Error` is false for it.
 */
export interface ErrorRecord {
  /** The identity of an error: nothing else is compared. */
  code: string;
  /**
   * The HTTP status that goes with the error. Several errors share one, so it cannot tell them
   * apart.
   */
  statusCode: number;
  name: string;
  description: string;
  /** What the page shows in place of `name` and `description`, in the person's language. */
  nameTranslateId?: StartTextKey;
  /**
   * Undefined when `description` is to be shown as it stands; see `describedError`.
   */
  descriptionTranslateId?: TextKey;
  /**
   * Fills the placeholders of the translated description.
   */
  translateValues?: TextValues;
}

/**
 * Replaces the usual name, description or both in `recordOf`; whatever is absent comes from
 * `errorTexts`.
 */
type Words = Partial<Pick<ErrorRecord, 'name' | 'description'>>;

/** What the server sends and the client raises itself. Other programs know some of them by words of their own. */
const errors = {
  UNKNOWN_ERROR: ['S1', 500],
  NO_SESSION: ['S2', 401],
  RESOURCE_NOT_CHANGED: ['S3', 409],
  GUEST: ['S4', 401],
  NOT_AVAILABLE_OFFLINE: ['S6', 503, { name: 'Not Available Offline' }],
  TIMEOUT: ['S7', 504],
  UNSENT_CHANGES: ['S8', 409],
  BAD_REQUEST: ['C1', 400],
  MISSING_PARAMETERS: ['C5', 400, { name: 'Missing Parameters' }],
  SPREADSHEET_PARSING_ERROR: ['C6', 400],
  CONVERSION_NOT_AVAILABLE: ['C7', 400],
  API_VALIDATION_FAILED: ['C8', 400, { name: 'Invalid Data', description: 'Your data might have the wrong format.' }],
  LIST_IS_MIGRATING: ['C9', 409],
  LIST_IS_DEPRECATED: ['C10', 410],
  DATABASE_IS_MIGRATING: ['C11', 503],
  LIST_IS_UPGRADING: ['C12', 409],
  LIST_HAS_NO_TASK_ELEMENT: ['C13', 400],
  RESOURCE_ALREADY_EXISTS: ['C14', 409],
  LIST_ELEMENT_DESCRIPTION_TOO_LONG: ['C15', 400],
  STATIC_ELEMENT: ['C17', 400],
  NO_CALENDAR_SYNC: ['C18', 400],
  DEPENDENCIES_CYCLE: ['C19', 400],
  TEXT_TOO_LONG: ['C20', 400],
  NOT_FOUND: ['C2', 404, { name: 'Not Found' }],
  NO_PUBLIC_VIEW_FOUND: ['C3', 404],
  ELEMENT_NOT_FOUND: ['C16', 404],
  API_LIMIT_EXCEEDED: ['D2', 400],
  TIMESTAMP_INVALID: ['E1', 400, { name: 'Link Expired', description: 'Time has run out!' }],
  HASH_INVALID: ['E2', 400],
  NOT_ELIGIBLE: ['E3', 400],
  SESSION_INVALID: ['A1', 401],
  LOGIN_FAILED: ['A2', 401],
  PASSWORD_CHECK_FAILED: [
    'A3',
    400,
    {
      name: 'Weak Password',
      description: 'Your password does not conform to the minimum requirements. Please choose a different one.',
    },
  ],
  FORBIDDEN: ['A5', 403, { name: 'No Access', description: 'You have no access to this page.' }],
  API_KEY_INVALID: ['A6', 401],
  MISSING_PERMISSIONS: ['A7', 403],
  PASSWORD_BLACKLISTED: [
    'A8',
    400,
    {
      name: 'Common Password',
      description: 'Your password is blacklisted because it is too commonly used. Please use a different one.',
    },
  ],
  SAML_LOGIN_REQUIRED: ['A9', 403],
  PROVIDER_SIGN_IN_FAILED: ['P1', 401],
  PROVIDER_GAVE_NO_ADDRESS: ['P2', 400],
  PROVIDER_ADDRESS_IN_USE: ['P3', 409],
  PROVIDER_ADDRESS_UNCONFIRMED: ['P4', 403],
  SINGLE_SIGN_ON_REFUSED: ['P5', 403],
  FILETYPE_NOT_SUPPORTED: ['FT1', 415],
  IMAGE_UNREADABLE: ['FP1', 400],
  IMAGE_RESIZE_FAILED: ['FP2', 400],
  IMAGE_CROP_FAILED: ['FP3', 400],
  FORMULA_CYCLE: ['FORM1', 400],
  FORMULA_SYNTAX: ['FORM2', 400],
  FORMULA_UNKNOWN_FIELD: ['FORM3', 400],
  FORMULA_UNKNOWN_REFERENCE: ['FORM4', 400],
  FORMULA_UNKNOWN_REFERENCED_FIELD: ['FORM5', 400],
  FORMULA_REFERENCED_LIST_DELETED: ['FORM6', 400],
  FORMULA_DIVISION_BY_ZERO: ['FORM7', 400],
  NEWSLETTER_ADDRESS_INVALID: ['CAMPMON1', 400],
  NEWSLETTER_SUBSCRIBER_NOT_FOUND: ['CAMPMON2', 404],
  NEWSLETTER_PARAMETER_UNKNOWN: ['CAMPMON3', 400],
  NEWSLETTER_REQUEST_UNREADABLE: ['CAMPMON4', 400],
  NEWSLETTER_NOT_CONFIRMED: ['CAMPMON5', 400],
  NEWSLETTER_ADDRESS_SUPPRESSED: ['CAMPMON6', 400],
  NEWSLETTER_ADDRESS_DELETED: ['CAMPMON7', 400],
  NEWSLETTER_ADDRESS_UNSUBSCRIBED: ['CAMPMON8', 400],
  NEWSLETTER_ADDRESS_BOUNCED: ['CAMPMON9', 400],
  NEWSLETTER_ALREADY_SUBSCRIBED: ['CAMPMON10', 409],
  NEWSLETTER_ALREADY_CONFIRMED: ['CAMPMON11', 400],
  NEWSLETTER_WEBHOOK_UNKNOWN: ['CAMPMON12', 400],
  REMINDER_IN_THE_PAST: ['REM1', 400],
  EMAIL_ADDRESS_INVALID: ['EMAIL1', 400],
  EMAIL_HASH_MISMATCH: ['EMAIL2', 403],
  EMAIL_FIELDS_NOT_MATCHED: ['EMAIL3', 400],
  EMAIL_USER_NOT_FOUND: ['EMAIL4', 404],
  EMAIL_USER_HAS_NO_ACCESS: ['EMAIL5', 403],
  EMAIL_LIST_NOT_FOUND: ['EMAIL6', 404],
  EMAIL_ATTACHMENTS_FAILED: ['EMAIL7', 500],
  EMAIL_LIMIT_EXCEEDED: ['EMAIL8', 429],
  TWO_FA_SECRET_EXPIRED: ['2FA1', 400],
  TWO_FA_INVALID_TOKEN: ['2FA2', 400, { name: 'Invalid Code' }],
  TWO_FA_NO_TOKEN: ['2FA3', 401],
  OAUTH_REQUEST_EXPIRED: ['OAUTH1', 400],
} satisfies Record<string, [code: string, statusCode: number, words?: Words]>;

/**
 * Taken from the table, so a new row is a valid key at once. `recordOf` then looks for its texts
 * under `ERRORS.<key>.NAME` and `ERRORS.<key>.DESCRIPTION`.
 */
export type ErrorKey = keyof typeof errors;

/**
 * Makes one [key, record] pair for `Object.fromEntries`. The row `NOT_FOUND` with 'C2' and 404
 * gets the translation keys 'ERRORS.NOT_FOUND.NAME' and 'ERRORS.NOT_FOUND.DESCRIPTION'.
 */
const recordOf = ([key, [code, statusCode, words]]: [string, [string, number, Words?]]) => {
  const nameTranslateId = `ERRORS.${key as ErrorKey}.NAME` as const;
  const descriptionTranslateId = `ERRORS.${key as ErrorKey}.DESCRIPTION` as const;
  const name = errorTexts[nameTranslateId];
  // Texts about formulas name up to two fields. Here placeholders stand for them.
  const description = fillText(errorTexts[descriptionTranslateId], { first: '$1', second: '$2' });
  // `words` is spread after `name` and `description` so that it wins over them. The translation
  // keys stay in place even then, so words from the table do not switch off translation. Freezing
  // matters because every user of a key gets the same object.
  return [
    key,
    Object.freeze({ code, statusCode, name, description, ...words, nameTranslateId, descriptionTranslateId }),
  ];
};

/**
 * `Object.fromEntries` forgets which keys it was given, hence the cast back to `ErrorKey`.
 */
export const VoxnikErrorCodes = Object.fromEntries(
  Object.entries<[string, number, Words?]>(errors).map(recordOf),
) as Readonly<Record<ErrorKey, Readonly<ErrorRecord>>>;

/**
 * Searches the records in table order and compares strictly: 'C2' finds `NOT_FOUND`, while an
 * unknown code or a value that is not a string gives undefined. Codes must be unique, or a later
 * record could not be found.
 */
export const errorRecordByCode = (code: unknown): ErrorRecord | undefined =>
  Object.values(VoxnikErrorCodes).find(record => record.code === code);

/**
 * Can be read only once the table above is built.
 */
const { NO_SESSION, SESSION_INVALID } = VoxnikErrorCodes;

/** Whether anything thrown has the code of one of the keys. An invalid session counts as `NO_SESSION` too. */
export function isError(thrown: unknown, ...keys: ErrorKey[]): boolean {
  // Anything can be thrown, even null or a string. Those give undefined here, which equals no
  // code.
  const code = (thrown as { code?: unknown } | null | undefined)?.code;
  // Without keys the answer is false.
  return keys.some(key => {
    const record = VoxnikErrorCodes[key];
    // The exception works one way: code 'A1' matches `NO_SESSION`, but 'S2' does not match
    // `SESSION_INVALID`. Comparing records by identity works as both come from the same table.
    return code === record.code || (record === NO_SESSION && code === SESSION_INVALID.code);
  });
}

/** An error of the table with words of its own, which no translation of the usual ones may replace. */
export function describedError(key: ErrorKey, description: string): ErrorRecord {
  // The explicit undefined overwrites the key copied from the table; leaving the property out
  // would keep it. The name stays translatable.
  return { ...VoxnikErrorCodes[key], description, descriptionTranslateId: undefined };
}

/** An error with another of our texts than the usual one. */
export function errorWithText(
  key: ErrorKey,
  descriptionTranslateId: keyof typeof errorTexts,
  translateValues?: TextValues,
): ErrorRecord {
  // The description is filled here as a fallback, and the key and values travel along so that the
  // page can fill its own translation with the same values. The code stays that of `key`, so
  // `isError` still recognises the result.
  const description = fillText(errorTexts[descriptionTranslateId], translateValues);
  return { ...VoxnikErrorCodes[key], description, descriptionTranslateId, translateValues };
}
