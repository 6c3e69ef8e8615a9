import { t } from '@/localization/t';
import type { FileRecord } from '@/shared/records/entry';
import { AuthenticationService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { VoxnikUiFileUploadActionSheet } from '@/ui/files/VoxnikUiFileUploadActionSheet';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { updateProfile } from './updateProfile';

export async function onImageUploadComplete([file]: FileRecord[]): Promise<void> {
  if (file?.shortId) await updateProfile({ imageLink: file.shortId, isImagePreferred: true });
}

function PictureChoices() {
  const user = AuthenticationService().requireUser();
  const hasPicture = !!user.imageLink;
  const showsPicture = hasPicture && user.isImagePreferred;

  const choice = (isImagePreferred: boolean) => {
    const checked = isImagePreferred === showsPicture;
    const disabled = isImagePreferred && !hasPicture;
    return {
      checked,
      disabled,
      left: <VoxnikUserProfile user={{ ...user, isImagePreferred }} imageWidth={28} hideTitle />,
      onClick: () => void (checked || disabled || updateProfile({ isImagePreferred })),
    };
  };

  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          <VoxnikUiListRow title={t('PROFILE.SETTINGS.USE_UPLOADED_IMAGE')} {...choice(true)} />
          <VoxnikUiListRow title={t('PROFILE.SETTINGS.NO_PICTURE')} {...choice(false)} />
        </VoxnikUiListSection>
        <VoxnikUiListSection>
          <VoxnikUiFileUploadActionSheet mode="dropdown" imageOnly onFilesUploaded={onImageUploadComplete}>
            {toggle => (
              <VoxnikUiListRow
                {...toggle}
                kind="action"
                icon="vx vx-upload"
                title={t('PROFILE.SETTINGS.UPLOAD_IMAGE')}
              />
            )}
          </VoxnikUiFileUploadActionSheet>
          <VoxnikUiListRow
            kind="destructive-action"
            icon="vx vx-delete"
            title={t('PROFILE.SETTINGS.CLEAR_IMAGE')}
            disabled={!hasPicture}
            onClick={() => void (hasPicture && updateProfile({ imageLink: null, isImagePreferred: false }))}
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

export const ProfilePictureDialog = () =>
  createDialog({ title: t('PROFILE.SETTINGS.CHANGE_PICTURE'), body: PictureChoices });
