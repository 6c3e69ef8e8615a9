import { t } from '@/localization/t';
import { thirdPartyFileProviders } from '@/shared/constants/resources';
import type { FileRecord } from '@/shared/records/entry';
import { globals } from '@/shell/globals';
import { ApiRestClient } from '@/shell/services';
import { requireConnection } from '../dialogs/requireConnection';
import { chooseLocalFiles } from './chooseLocalFiles';
import type { FileLink } from './cloud/CloudPicker';
import { cloudPickers } from './cloud/cloudPickers';
import { LinkDialog } from './LinkDialog';
import { phoneFileChoosers } from './phoneFileChoosers';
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
  return phoneFileChoosers(wishes).map(({ title, icon, choose }) => ({
    title,
    icon,
    async add() {
      // A photo that could not be sent would be lost.
      requireConnection();
      const file = await choose();
      return file ? uploadFiles([file], uploadUrlOf(wishes)) : undefined;
    },
  }));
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
  const ofPhone = fromThePhone(wishes);
  return [...(ofPhone.length > 0 ? ofPhone : [fromTheBrowser(wishes)]), ...asLinks(wishes)];
}
