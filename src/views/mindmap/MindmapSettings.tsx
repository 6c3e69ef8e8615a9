import { LateCardSettings } from '@/collection/viewSettings/LateCardSettings';
import { t } from '@/localization/t';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { drawMapImage } from '@/views/common/map/mapImage';
import { MindmapViewExportDialog } from '@/views/common/map/MindmapViewExportDialog';
import type { Mindmap } from './createMindmap';
import { drawMindmap, pictureSizeOf } from './drawMindmap';

function exportAsImage(mindmap: Mindmap) {
  const picture = mindmap.picture();
  const size = pictureSizeOf(picture);
  return MindmapViewExportDialog(drawMapImage(size, context => drawMindmap(context, picture, size))).open();
}

export const MindmapSettings = ({ controller }: { controller: Mindmap }) => (
  <>
    <LateCardSettings view={controller.view} />
    <VoxnikUiListSection>
      <VoxnikUiListRow
        kind="action"
        icon="vx vx-photo"
        title={t('MINDMAP_VIEW.EXPORT_AS_IMAGE.EXPORT')}
        tooltip={t('MINDMAP_VIEW.EXPORT_AS_IMAGE.EXPORT_AS_IMAGE')}
        onClick={() => void exportAsImage(controller).catch(reportDialogFailure)}
      />
    </VoxnikUiListSection>
  </>
);
