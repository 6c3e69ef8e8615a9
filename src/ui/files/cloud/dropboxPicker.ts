import { thirdPartyFileProviders } from '@/shared/constants/resources';
import type { CloudPicker } from './CloudPicker';
import { loadVendorScript } from '@/shell/dom/loadVendorScript';

type Chosen = { link: string; name: string; bytes: number }[];

interface Dropbox {
  choose(options: { success(files: Chosen): void; cancel(): void; linkType: string; multiselect: boolean }): void;
}

export const dropboxPicker = (scriptUrl: string, appKey: string): CloudPicker => ({
  title: 'Dropbox',
  icon: 'fa fa-dropbox',
  async chooseFiles() {
    const dropbox = await loadVendorScript<Dropbox>('Dropbox', scriptUrl, { id: 'dropboxjs', 'data-app-key': appKey });
    const files = await new Promise<Chosen>(success =>
      dropbox.choose({ success, cancel: () => success([]), linkType: 'preview', multiselect: false }),
    );
    const provider = thirdPartyFileProviders.DROPBOX;
    return files.map(({ link, name, bytes }) => ({ fileUrl: link, fileName: name, size: bytes, provider }));
  },
});
