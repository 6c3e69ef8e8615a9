import { t } from '@/localization/t';
import type { TextKey } from '@/shared/texts/TextKey';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '../lists/VoxnikUiListSection';

/** A section for a dialog whose work needs the server. It shows for as long as that cannot be reached. */
export function OfflineNotice({ text = 'ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE' }: { text?: TextKey }) {
  if (useIsOnline()) return null;
  return (
    <VoxnikUiListSection role="status">
      <VoxnikUiListRow kind="warning" icon="vx vx-offline" multiline title={t(text)} />
    </VoxnikUiListSection>
  );
}
