import { t } from '@/localization/t';
import { thirdPartyFileProviders } from '@/shared/constants/resources';
import type { FileRecord } from '@/shared/records/entry';
import { browser } from '@/shell/device/device';
import { globals } from '@/shell/globals';
import { ApiRestClient, VoxnikMobileFileService } from '@/shell/services';
import { chooseLocalFiles } from './chooseLocalFiles';
import type { FileLink } from './cloud/CloudPicker';
import { cloudPickers } from './cloud/cloudPickers';
import { LinkDialog } from './LinkDialog';
import type { DeviceFile } from './sendFile';
import { keepImages, uploadFiles } from './uploadFiles';
import { uploadUrlOf, type UploadPlace } from './uploadUrlOf';

export interface FileWishes extends UploadPlace {
  multiple?: boolean;
  /** No other files, and no links. */
  imageOnly?: boolean;
}

export interface WayToAddFiles {
  title: string;
  icon: string;
  /** The stored files; nothing when the person chose none. It needs no component, so it outlives a menu. */
  add(): Promise<FileRecord[] | undefined>;
}

function fromTheBrowser(wishes: FileWishes): WayToAddFiles {
  return {
    title: t('FILES.UPLOAD.SELECT_FILE'),
    icon: 'vx vx-attachment',
    async add() {
      const chosen = await chooseLocalFiles(wishes);
      const files = wishes.imageOnly ? keepImages(chosen) : chosen;
      return files.length > 0 ? uploadFiles(files, uploadUrlOf(wishes)) : undefined;
    },
  };
}

function fromThePhone(wishes: FileWishes): WayToAddFiles[] {
  const phone = VoxnikMobileFileService();
  const way = (title: string, icon: string, choose: () => Promise<DeviceFile | null | undefined>) => ({
    title,
    icon,
    async add() {
      // The shell's choosers tell a cancel by failing.
      const file = await choose().catch(() => null);
      return file ? uploadFiles([file], uploadUrlOf(wishes)) : undefined;
    },
  });
  return [
    !wishes.imageOnly && way(t('FILES.UPLOAD.SELECT_FILE'), 'vx vx-attachment', () => phone.openFilePicker()),
    way(t('FILES.UPLOAD.TAKE_PHOTO'), 'vx vx-camera', () => phone.openCamera()),
    (!!wishes.imageOnly || browser.isIos) &&
      way(t('FILES.UPLOAD.PHOTO_LIBRARY'), 'vx vx-photo', () => phone.openPhotoLibrary()),
  ].filter(each => each !== false);
}

/** Only a Files field holds links. */
function asLinks({ list, element, imageOnly }: FileWishes): WayToAddFiles[] {
  if (imageOnly || !list || !element) return [];
  const params = { listAllId: list.id, elementAllId: element.id };
  const store = (files: FileLink[]) =>
    ApiRestClient()('POST lists/:listAllId/elements/:elementAllId/fileLinks', { params, body: { files } });

  return [
    ...(globals.isMobileApp ? [] : cloudPickers()).map(({ title, icon, chooseFiles }) => ({
      title,
      icon,
      add: () => chooseFiles().then(links => (links.length > 0 ? store(links) : undefined)),
    })),
    {
      title: t('FILES.UPLOAD.ENTER_LINK'),
      icon: 'vx vx-link',
      add: () =>
        LinkDialog(fileUrl => store([{ fileUrl, fileName: fileUrl, provider: thirdPartyFileProviders.LINK }])).open(),
    },
  ];
}

/** What this device and this build offer for putting files on the server. */
export function waysToAddFiles(wishes: FileWishes): WayToAddFiles[] {
  const hasPhoneUpload = VoxnikMobileFileService.isProvided() && VoxnikMobileFileService().canUploadFile();
  return [...(hasPhoneUpload ? fromThePhone(wishes) : [fromTheBrowser(wishes)]), ...asLinks(wishes)];
}
