import { LateCardSettings } from '@/collection/viewSettings/LateCardSettings';
import { t } from '@/localization/t';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { HierarchyView } from './createHierarchyView';

export const HierarchySettings = ({ controller: { view, outline } }: { controller: HierarchyView }) => (
  <>
    <LateCardSettings view={view} imagePositions={['none', 'left', 'right']} />
    <VoxnikUiListSection>
      <VoxnikUiListRow
        kind="action"
        icon="vx vx-folder-closed-ios"
        title={t('COLLAPSE_ALL_ENTRIES')}
        onClick={outline.collapseAllEntries}
      />
      <VoxnikUiListRow
        kind="action"
        icon="vx vx-folder-open-ios"
        title={t('OPEN_ALL_ENTRIES')}
        onClick={outline.openAllEntries}
      />
    </VoxnikUiListSection>
  </>
);
