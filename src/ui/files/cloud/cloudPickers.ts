import { boxPicker } from './boxPicker';
import type { CloudPicker } from './CloudPicker';
import { dropboxPicker } from './dropboxPicker';
import { googleDrivePicker } from './googleDrivePicker';

/** The pickers whose script and keys the build was given. A vendor's script runs with the page's rights, so none is built in. */
export function cloudPickers(): CloudPicker[] {
  const { VITE_DROPBOX_SCRIPT_URL: dropboxScript, VITE_DROPBOX_APP_KEY: dropboxKey } = import.meta.env;
  const { VITE_BOX_SCRIPT_URL: boxScript, VITE_BOX_CLIENT_ID: boxClient } = import.meta.env;
  const { VITE_GOOGLE_SCRIPT_URL: googleScript, VITE_GOOGLE_CLIENT_ID: googleClient } = import.meta.env;
  const { VITE_GOOGLE_DEVELOPER_KEY: googleKey } = import.meta.env;
  return [
    dropboxScript && dropboxKey && dropboxPicker(dropboxScript, dropboxKey),
    googleScript && googleClient && googleKey && googleDrivePicker(googleScript, googleClient, googleKey),
    boxScript && boxClient && boxPicker(boxScript, boxClient),
  ].filter(Boolean);
}
