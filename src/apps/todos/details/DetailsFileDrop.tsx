import { attachFiles } from '@/controls/files/fileChanges';
import { hasTodoTag } from '@/shared/todoTags';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { hasKeyListenerAccess } from '@/shell/input/keyListenerStack';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { uploadUrlOf } from '@/ui/files/uploadUrlOf';
import { VoxnikFileUploadDragAndDropOverlay } from '@/ui/files/VoxnikFileUploadDragAndDropOverlay';
import { accessIdOf } from '@/entries/details/DetailsHeader';
import type { TaskSectionProps } from './sections/TaskSectionProps';

/** Attaches files that are dropped anywhere on the details, or pasted while no editor or other dialog has the keys. */
export function DetailsFileDrop({ dialog, ...task }: TaskSectionProps & { dialog: DialogHandle }) {
  const listElement = task.listElements.find(element => hasTodoTag(element, 'files'));
  if (!listElement || !task.canEdit || voxnikIsOnMobile) return null;
  return (
    <VoxnikFileUploadDragAndDropOverlay
      getUploadUrl={() => uploadUrlOf({ list: task.list, element: listElement })}
      shouldCopyAndPasteFileBeAccepted={() => hasKeyListenerAccess(`shortcuts-${accessIdOf(dialog)}`)}
      onUploadComplete={files => attachFiles({ listEntry: task.listEntry$.getValue(), listElement }, files)}
    />
  );
}
