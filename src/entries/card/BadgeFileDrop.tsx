import type { Element } from '@/shared/records/element';
import { VoxnikStore } from '@/shell/services';
import { uploadUrlOf } from '@/ui/files/uploadUrlOf';
import { VoxnikFileUploadDragAndDropOverlay } from '@/ui/files/VoxnikFileUploadDragAndDropOverlay';
import type { EntryInList } from '../EntryInterfaces';

/** Attaches files that are dropped on the card, or pasted while its title is edited. */
export function BadgeFileDrop(props: EntryInList & { element: Element; takesPaste: boolean }) {
  const { list, listEntry, element, takesPaste } = props;
  const voxnik = VoxnikStore();
  return (
    <VoxnikFileUploadDragAndDropOverlay
      showInToast
      shouldCopyAndPasteFileBeAccepted={() => takesPaste}
      getUploadUrl={() => uploadUrlOf({ list, element })}
      onUploadComplete={files =>
        files.length > 0 && voxnik.dispatch(voxnik.entry(listEntry).addFiles({ files, elementUuid: element.uuid }))
      }
    />
  );
}
