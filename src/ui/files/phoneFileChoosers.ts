import { t } from '@/localization/t';
import type { DeviceFile } from '@/platform/phone/PhoneFiles';
import { browser } from '@/shell/device/device';
import { VoxnikMobileFileService } from '@/shell/services';

export interface FileChooser {
  title: string;
  icon: string;
  /** Nothing when the person chose none. */
  choose(): Promise<DeviceFile | null | undefined>;
}

/** The phone app's sources of files. There are none in a browser, or on a phone that cannot upload. */
export function phoneFileChoosers({ imageOnly = false } = {}): FileChooser[] {
  if (!VoxnikMobileFileService.isProvided() || !VoxnikMobileFileService().canUploadFile()) return [];
  const phone = VoxnikMobileFileService();
  const chooser = (title: string, icon: string, open: FileChooser['choose']) => ({
    title,
    icon,
    // The shell's choosers fail when the person cancels.
    choose: () => open().catch(() => null),
  });
  return [
    !imageOnly && chooser(t('FILES.UPLOAD.SELECT_FILE'), 'vx vx-attachment', () => phone.openFilePicker()),
    chooser(t('FILES.UPLOAD.TAKE_PHOTO'), 'vx vx-camera', () => phone.openCamera()),
    (imageOnly || browser.isIos) &&
      chooser(t('FILES.UPLOAD.PHOTO_LIBRARY'), 'vx vx-photo', () => phone.openPhotoLibrary()),
  ].filter(each => each !== false);
}
