import { thirdPartyFileProviders } from '@/shared/constants/resources';
import type { CloudPicker } from './CloudPicker';
import { loadVendorScript } from '@/shell/dom/loadVendorScript';

type Chosen = { url: string; name: string; size: number }[];

type BoxSelect = new (options: { clientId: string; linkType: string; multiselect: boolean }) => {
  success(callback: (files: Chosen) => void): void;
  cancel(callback: () => void): void;
  launchPopup(): void;
};

export const boxPicker = (scriptUrl: string, clientId: string): CloudPicker => ({
  title: 'Box',
  icon: 'fa fa-square',
  async chooseFiles() {
    const Select = await loadVendorScript<BoxSelect>('BoxSelect', scriptUrl);
    const select = new Select({ clientId, linkType: 'shared', multiselect: false });
    const files = await new Promise<Chosen>(resolve => {
      select.success(resolve);
      select.cancel(() => resolve([]));
      select.launchPopup();
    });
    const provider = thirdPartyFileProviders.BOX;
    return files.map(({ url, name, size }) => ({ fileUrl: url, fileName: name, size, provider }));
  },
});
