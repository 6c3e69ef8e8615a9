import { t } from '@/localization/t';
import { AuthenticationService } from '@/shell/services';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { uploadUrlOf } from '@/ui/files/uploadUrlOf';
import { VoxnikFileUploadDragAndDropOverlay } from '@/ui/files/VoxnikFileUploadDragAndDropOverlay';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { ProfileIntegrationsDialog } from '../oauth/ProfileIntegrationsDialog';
import { ProfileAuthenticationDialog } from '../signInMethods/ProfileAuthenticationDialog';
import type { ProfileTab } from '../VoxnikProfileTabs';
import { onImageUploadComplete, ProfilePictureDialog } from './ProfilePictureDialog';
import { UserProfileSettingsDialog } from './UserProfileSettingsDialog';
import './profile.css';

interface Params {
  initialTab?: ProfileTab;
}

function Head({ containerKey }: { containerKey: string }) {
  const user = AuthenticationService().requireUser();
  const label = t('PROFILE.SETTINGS.CHANGE_PICTURE');
  return (
    <div class="voxnik-profile-head">
      <VoxnikFileUploadDragAndDropOverlay
        imageOnly
        showProgress
        showInToast={false}
        getUploadUrl={() => uploadUrlOf({})}
        shouldCopyAndPasteFileBeAccepted={() => false}
        onUploadComplete={onImageUploadComplete}
      />
      <DialogToggle containerKey={containerKey} open={ProfilePictureDialog}>
        {toggle => (
          <button type="button" title={label} aria-label={label} {...toggle}>
            <VoxnikUserProfile user={user} imageWidth={100} hideTitle />
          </button>
        )}
      </DialogToggle>
      <h3 class="voxnik-one-line-ellipsis">{user.fullname}</h3>
    </div>
  );
}

function ProfileMenu({ dialog: { containerKey }, initialTab }: Params & { dialog: DialogHandle }) {
  const entry = (icon: string, title: string, open: () => DialogOpener<unknown>, tab?: ProfileTab['id']) => (
    <DialogToggle
      containerKey={containerKey}
      open={open}
      isOpen={!!tab && initialTab?.id === tab}
      initialDetailsDialog={!initialTab && tab === 'profile'}
    >
      {toggle => <VoxnikUiListRow {...toggle} icon={icon} title={title} disclosure />}
    </DialogToggle>
  );

  return (
    <DialogContent>
      <DialogHeader cancelButton={null} title={null} />
      <Head containerKey={containerKey} />
      <VoxnikUiList>
        <VoxnikUiListSection>
          {entry('vx vx-profile', t('PROFILE.TABS.PROFILE'), UserProfileSettingsDialog, 'profile')}
          {entry('vx vx-private', t('AUTHENTICATION'), ProfileAuthenticationDialog)}
          {entry('vx vx-integrations', t('PROFILE.TABS.INTEGRATIONS'), ProfileIntegrationsDialog, 'integrations')}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** The way to everything about one's own account. Its pages open beside it, where there is room. */
export const UserProfileDialog = (params: Params) =>
  createDialog({
    // The header shows no title; this one is for screen readers and back buttons.
    title: () => t('PROFILE.ACCOUNT'),
    useAsMaster: true,
    body: ({ dialog }) => <ProfileMenu dialog={dialog} {...params} />,
  });
