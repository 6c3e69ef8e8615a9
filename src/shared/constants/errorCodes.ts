import type { StartTextKey } from '../texts/TextKey';

export interface ErrorRecord {
  /** The identity of an error: nothing else is compared. */
  code: string;
  statusCode: number;
  name: string;
  description: string;
  /** Where present, these are shown in place of `name` and `description`. */
  nameTranslateId?: StartTextKey;
  descriptionTranslateId?: StartTextKey;
}

type Texts = Pick<ErrorRecord, 'nameTranslateId' | 'descriptionTranslateId'>;

const error = (
  code: string,
  statusCode: number,
  name: string,
  description: string,
  texts?: Texts,
): Readonly<ErrorRecord> => Object.freeze({ code, statusCode, name, description, ...texts });

const translated = <Key extends string>(key: Key) =>
  ({ nameTranslateId: `ERRORS.${key}.NAME`, descriptionTranslateId: `ERRORS.${key}.DESCRIPTION` }) as const;

/** What the server sends and the client raises itself. Formula descriptions hold the placeholders $1 and $2. */
export const VoxnikErrorCodes = {
  UNKNOWN_ERROR: error(
    'S1',
    500,
    'Unknown Error',
    'Something went wrong, sorry about that.',
    translated('UNKNOWN_ERROR'),
  ),
  NO_SESSION: error('S2', 401, 'No Session', 'No session found, please refresh your browser window!'),
  RESOURCE_NOT_CHANGED: error('S3', 409, 'Not Changed', 'Resource could not be changed!'),
  GUEST: error('S4', 401, 'Sign-in Required', 'You need to be logged in to view this content.'),
  NOT_AVAILABLE_OFFLINE: error(
    'S6',
    503,
    'Not Available Offline',
    'This feature is not available in offline mode.',
    translated('NOT_AVAILABLE_OFFLINE'),
  ),
  TIMEOUT: error('S7', 504, 'Timeout', 'The request took too long to complete. Please try again.'),
  UNSENT_CHANGES: error('S8', 409, 'Unsent Changes', 'Changes made on this device have not been saved yet.'),
  BAD_REQUEST: error('C1', 400, 'Bad Request', 'The request was malformed.'),
  MISSING_PARAMETERS: error(
    'C5',
    400,
    'Missing Parameters',
    'Some required parameters are missing from this request.',
    translated('MISSING_PARAMETERS'),
  ),
  SPREADSHEET_PARSING_ERROR: error('C6', 400, 'Unreadable Spreadsheet', 'We were not able to parse this spreadsheet.'),
  CONVERSION_NOT_AVAILABLE: error('C7', 400, 'Conversion Not Available', 'This conversion is not offered, yet.'),
  API_VALIDATION_FAILED: error(
    'C8',
    400,
    'Invalid Data',
    'Your data might have the wrong format.',
    translated('API_VALIDATION_FAILED'),
  ),
  LIST_IS_MIGRATING: error(
    'C9',
    409,
    'Collection Is Converting',
    'This collection is converting, please try again in a moment.',
  ),
  LIST_IS_DEPRECATED: error('C10', 410, 'Collection Deleted', 'This collection has been deleted.'),
  DATABASE_IS_MIGRATING: error(
    'C11',
    503,
    'Maintenance',
    'We are doing some maintainance work right now. Sorry for the inconvenience, please check back again soon.',
  ),
  LIST_IS_UPGRADING: error(
    'C12',
    409,
    'Collection Is Updating',
    'The collection you are trying to access is currently being updated to the newest version of Voxnik. Please try again in a few minutes',
  ),
  LIST_HAS_NO_TASK_ELEMENT: error(
    'C13',
    400,
    'No Task Field',
    'The collection needs to have at least one label field with 2 or more labels in order to be a task collection',
  ),
  RESOURCE_ALREADY_EXISTS: error(
    'C14',
    409,
    'Already Exists',
    'There is already a resource that matches the given identifiers.',
  ),
  LIST_ELEMENT_DESCRIPTION_TOO_LONG: error(
    'C15',
    400,
    'Description Too Long',
    "The field description can't be longer than 65535 characters.",
  ),
  STATIC_ELEMENT: error('C17', 400, 'Static Field', "You can't update static fields."),
  NO_CALENDAR_SYNC: error(
    'C18',
    400,
    'No Calendar Synchronization',
    'The collection has no calendar synchronization settings.',
  ),
  DEPENDENCIES_CYCLE: error('C19', 400, 'Circular Dependency', 'This dependency would make a task wait for itself.'),
  TEXT_TOO_LONG: error('C20', 400, 'Text Too Long', 'This text is too long.'),
  NOT_FOUND: error('C2', 404, 'Not Found', 'The requested resource could not be found.', translated('NOT_FOUND')),
  NO_PUBLIC_VIEW_FOUND: error('C3', 404, 'No Public View', 'There is no public view for this collection.'),
  ELEMENT_NOT_FOUND: error('C16', 404, 'Field Not Found', 'We could not find the field.'),
  API_LIMIT_EXCEEDED: error('D2', 400, 'Limit reached', 'You have reached a fixed limit of the API (spam protection).'),
  TIMESTAMP_INVALID: error('E1', 400, 'Link Expired', 'Time has run out!', translated('TIMESTAMP_INVALID')),
  HASH_INVALID: error('E2', 400, 'Invalid Link', 'This link might have been disabled or was used already!'),
  NOT_ELIGIBLE: error('E3', 400, 'Not Eligible', 'This resource is not eligible!'),
  SESSION_INVALID: error(
    'A1',
    401,
    'Session Expired',
    'Your session is not valid anymore, it might have expired. Please refresh your browser window.',
  ),
  LOGIN_FAILED: error('A2', 401, 'Sign-in Failed', 'The email, username or password is incorrect. Please try again.'),
  PASSWORD_CHECK_FAILED: error(
    'A3',
    400,
    'Weak Password',
    'Your password does not conform to the minimum requirements. Please choose a different one.',
    translated('PASSWORD_CHECK_FAILED'),
  ),
  FORBIDDEN: error('A5', 403, 'No Access', 'You have no access to this page.', translated('FORBIDDEN')),
  API_KEY_INVALID: error('A6', 401, 'Invalid API Key', 'Your API key is not valid.'),
  MISSING_PERMISSIONS: error('A7', 403, 'Missing Permissions', 'Missing Permissions.', {
    nameTranslateId: 'ERRORS.MISSING_PERMISSIONS.NAME',
  }),
  PASSWORD_BLACKLISTED: error(
    'A8',
    400,
    'Common Password',
    'Your password is blacklisted because it is too commonly used. Please use a different one.',
    translated('PASSWORD_BLACKLISTED'),
  ),
  SAML_LOGIN_REQUIRED: error(
    'A9',
    403,
    'Single Sign-on Required',
    'Please sign in through the single sign-on of your organization.',
  ),
  PROVIDER_SIGN_IN_FAILED: error('P1', 401, 'Sign-in Failed', 'The sign-in was not completed. Please start it again.'),
  PROVIDER_GAVE_NO_ADDRESS: error(
    'P2',
    400,
    'No Email Address',
    'The provider did not tell us your email address. Please allow that, or register with a password.',
  ),
  PROVIDER_ADDRESS_IN_USE: error(
    'P3',
    409,
    'Account Already Exists',
    'There is already an account with your email address. Please sign in the way you did before, or reset your password.',
  ),
  PROVIDER_ADDRESS_UNCONFIRMED: error(
    'P4',
    403,
    'Almost there!',
    'Please confirm your email address with the link that we sent to it.',
  ),
  SINGLE_SIGN_ON_REFUSED: error(
    'P5',
    403,
    'Single Sign-On',
    'This account cannot sign in through single sign-on here. Please use another way, or ask your organization.',
  ),
  FILETYPE_NOT_SUPPORTED: error('FT1', 415, 'Unsupported File Type', 'The filetype is not supported'),
  IMAGE_UNREADABLE: error('FP1', 400, 'Image Error', 'We could not read this image.'),
  IMAGE_RESIZE_FAILED: error('FP2', 400, 'Image Error', 'We could not resize this image.'),
  IMAGE_CROP_FAILED: error('FP3', 400, 'Image Error', 'We could not crop this image.'),
  FORMULA_CYCLE: error(
    'FORM1',
    400,
    'Formula Error',
    'Cyclic formula detected. Please remove any self-references or references to formulas that use this field.',
  ),
  FORMULA_SYNTAX: error('FORM2', 400, 'Formula Error', "Syntax error: Character '$2' is not allowed at position $1."),
  FORMULA_UNKNOWN_FIELD: error('FORM3', 400, 'Formula Error', 'Field $1 does not exist in this collection.'),
  FORMULA_UNKNOWN_REFERENCE: error('FORM4', 400, 'Formula Error', 'There is no reference field $1.'),
  FORMULA_UNKNOWN_REFERENCED_FIELD: error(
    'FORM5',
    400,
    'Formula Error',
    'Field $1 does not exist in entries referenced by $2.',
  ),
  FORMULA_REFERENCED_LIST_DELETED: error(
    'FORM6',
    400,
    'Formula Error',
    'Field $1 is pointing to a collection that has been deleted.',
  ),
  FORMULA_DIVISION_BY_ZERO: error('FORM7', 400, 'Formula Error', 'You are attempting to perform a division by zero.'),
  NEWSLETTER_ADDRESS_INVALID: error(
    'CAMPMON1',
    400,
    'Newsletter Error',
    'Email address is missing or incorrectly formatted.',
  ),
  NEWSLETTER_SUBSCRIBER_NOT_FOUND: error(
    'CAMPMON2',
    404,
    'Newsletter Error',
    "Couldn't find a subscriber with this email in the list.",
  ),
  NEWSLETTER_PARAMETER_UNKNOWN: error(
    'CAMPMON3',
    400,
    'Newsletter Error',
    'The request contained an unknown parameter.',
  ),
  NEWSLETTER_REQUEST_UNREADABLE: error(
    'CAMPMON4',
    400,
    'Newsletter Error',
    'Could not deserialize the request. Check CampaignMonitor API Documentation.',
  ),
  NEWSLETTER_NOT_CONFIRMED: error(
    'CAMPMON5',
    400,
    'Newsletter Error',
    'The subscriber has not confirmed their subscription yet.',
  ),
  NEWSLETTER_ADDRESS_SUPPRESSED: error(
    'CAMPMON6',
    400,
    'Newsletter Error',
    'Email Address has existed in the selected list before, and currently exists in suppression list. Subscriber is not added.',
  ),
  NEWSLETTER_ADDRESS_DELETED: error(
    'CAMPMON7',
    400,
    'Newsletter Error',
    'Email Address exists in deleted list. Subscriber is not added.',
  ),
  NEWSLETTER_ADDRESS_UNSUBSCRIBED: error(
    'CAMPMON8',
    400,
    'Newsletter Error',
    'Email Address exists in unsubscribed list. Subscriber is not added.',
  ),
  NEWSLETTER_ADDRESS_BOUNCED: error(
    'CAMPMON9',
    400,
    'Newsletter Error',
    'Email Address exists in bounced list. Subscriber is not added.',
  ),
  NEWSLETTER_ALREADY_SUBSCRIBED: error(
    'CAMPMON10',
    409,
    'Newsletter Error',
    'New Email Address is already subscribed to the list. Subscriber not updated.',
  ),
  NEWSLETTER_ALREADY_CONFIRMED: error(
    'CAMPMON11',
    400,
    'Newsletter Error',
    'This subscription has already been confirmed.',
  ),
  NEWSLETTER_WEBHOOK_UNKNOWN: error('CAMPMON12', 400, 'Newsletter Error', 'This type of webhook could not be handled.'),
  REMINDER_IN_THE_PAST: error(
    'REM1',
    400,
    'Reminder in the Past',
    'Cannot create a reminder that is set to a time in the past.',
  ),
  EMAIL_ADDRESS_INVALID: error(
    'EMAIL1',
    400,
    'Email Refused',
    'This email address is not a collection email address. Please go to your Email to Collection settings to find the right email address.',
  ),
  EMAIL_HASH_MISMATCH: error('EMAIL2', 403, 'Email Refused', 'The address hash does not match the collection hash.'),
  EMAIL_FIELDS_NOT_MATCHED: error(
    'EMAIL3',
    400,
    'Email Refused',
    'Email data has not been matched to Voxnik fields for this collection. Please go to your Email to Collection settings to match fields to email content.',
  ),
  EMAIL_USER_NOT_FOUND: error('EMAIL4', 404, 'Email Refused', 'This user does not exist.'),
  EMAIL_USER_HAS_NO_ACCESS: error('EMAIL5', 403, 'Email Refused', 'This user does not have access to this collection.'),
  EMAIL_LIST_NOT_FOUND: error(
    'EMAIL6',
    404,
    'Email Refused',
    "This collection or it's workspace doesn't exist or has been deleted.",
  ),
  EMAIL_ATTACHMENTS_FAILED: error(
    'EMAIL7',
    500,
    'Email Refused',
    'Something went wrong when creating attachment files.',
  ),
  EMAIL_LIMIT_EXCEEDED: error(
    'EMAIL8',
    429,
    'Email Refused',
    'You have exceeded the maximum number of emails that can be sent per hour to this collection.',
  ),
  TWO_FA_SECRET_EXPIRED: error('2FA1', 400, 'Secret Expired', 'Your two factor secret expired.'),
  TWO_FA_INVALID_TOKEN: error(
    '2FA2',
    400,
    'Invalid Code',
    'Your code could not be verified.',
    translated('TWO_FA_INVALID_TOKEN'),
  ),
  TWO_FA_NO_TOKEN: error(
    '2FA3',
    401,
    'Code Required',
    'Two Factor Authentication is enabled but no security code was provided.',
  ),
  OAUTH_REQUEST_EXPIRED: error('OAUTH1', 400, 'Request Expired', 'Your authorization request expired.'),
};

export type ErrorKey = keyof typeof VoxnikErrorCodes;

export const errorRecordByCode = (code: unknown): ErrorRecord | undefined =>
  Object.values(VoxnikErrorCodes).find(record => record.code === code);

const { NO_SESSION, SESSION_INVALID } = VoxnikErrorCodes;

/** Whether anything thrown has the code of one of the keys. An invalid session counts as `NO_SESSION` too. */
export function isError(thrown: unknown, ...keys: ErrorKey[]): boolean {
  const code = (thrown as { code?: unknown } | null | undefined)?.code;
  return keys.some(key => {
    const record = VoxnikErrorCodes[key];
    return code === record.code || (record === NO_SESSION && code === SESSION_INVALID.code);
  });
}

/** An error of the table with words of its own, which no translation of the usual ones may replace. */
export function describedError(key: ErrorKey, description: string): ErrorRecord {
  return { ...VoxnikErrorCodes[key], description, descriptionTranslateId: undefined };
}
