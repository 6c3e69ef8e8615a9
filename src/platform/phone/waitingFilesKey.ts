/** The storage key for a phone's files that are still to be uploaded. */
export const WAITING_FILES_KEY = 'voxnik-waiting-phone-files';
