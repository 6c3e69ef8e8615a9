/** In the device's store: the files of the phone that still have to reach the server. */
export const WAITING_FILES_KEY = 'voxnik-waiting-phone-files';
