import { thirdPartyFileProviders } from '@/shared/constants/resources';
import type { CloudPicker } from './CloudPicker';
import { loadVendorScript } from '@/shell/dom/loadVendorScript';

type Authorization = { access_token?: string; error?: string } | null;
type Answer = { action: string; docs?: { url: string; name: string; mimeType: string; sizeBytes?: number }[] };

interface GoogleApi {
  load(module: string, callback: (failure?: unknown) => void): void;
  auth: { authorize(request: object, callback: (result: Authorization) => void): void };
}

interface PickerBuilder {
  addView(view: string): this;
  setOAuthToken(token: string): this;
  setDeveloperKey(key: string): this;
  setCallback(callback: (answer: Answer) => void): this;
  build(): { setVisible(isVisible: boolean): void };
}

declare const google: {
  picker: {
    PickerBuilder: new () => PickerBuilder;
    ViewId: { DOCS: string };
    Action: { PICKED: string; CANCEL: string };
  };
};

const scope = 'https://www.googleapis.com/auth/drive.readonly';

const loadModule = (gapi: GoogleApi, module: string) =>
  new Promise<void>((resolve, reject) => gapi.load(module, failure => (failure ? reject(failure) : resolve())));

function pick(token: string, developerKey: string) {
  const { PickerBuilder, ViewId, Action } = google.picker;
  return new Promise<Answer['docs']>(resolve => {
    new PickerBuilder()
      .addView(ViewId.DOCS)
      .setOAuthToken(token)
      .setDeveloperKey(developerKey)
      .setCallback(({ action, docs }) => (action === Action.PICKED || action === Action.CANCEL) && resolve(docs))
      .build()
      .setVisible(true);
    for (const dialog of document.querySelectorAll<HTMLElement>('.picker-dialog')) dialog.style.zIndex = '99999';
  });
}

export const googleDrivePicker = (scriptUrl: string, clientId: string, developerKey: string): CloudPicker => ({
  title: 'Google Drive',
  icon: 'fa fa-google',
  async chooseFiles() {
    const gapi = await loadVendorScript<GoogleApi>('gapi', scriptUrl);
    await Promise.all([loadModule(gapi, 'auth'), loadModule(gapi, 'picker')]);
    const authorization = await new Promise<Authorization>(resolve =>
      gapi.auth.authorize({ client_id: clientId, scope, immediate: false }, resolve),
    );
    // The person has said no.
    if (!authorization?.access_token || authorization.error) return [];

    const documents = (await pick(authorization.access_token, developerKey)) ?? [];
    return documents.map(({ url, name, mimeType, sizeBytes }) => ({
      fileUrl: url,
      fileName: name,
      size: sizeBytes,
      mimetype: mimeType,
      provider: thirdPartyFileProviders.GOOGLE_DRIVE,
    }));
  },
});
