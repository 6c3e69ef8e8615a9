import { ListElementGenerator } from '@/lists/elements/ListElementGenerator';
import { VoxnikStore } from '@/shell/services';
import { uploadUrlOf } from '@/ui/files/uploadUrlOf';
import { VoxnikFileUploadDragAndDropOverlay } from '@/ui/files/VoxnikFileUploadDragAndDropOverlay';
import type { EntryInList } from '../EntryInterfaces';

/** Attaches files that are dropped on the card, or pasted while its title is edited. */
export function BadgeFileDrop({ list, listEntry, takesPaste }: EntryInList & { takesPaste: boolean }) {
  const voxnik = VoxnikStore();
  const getFilesField = () => ListElementGenerator.getOrCreateFileElementForList({ list });
  return (
    <VoxnikFileUploadDragAndDropOverlay
      showInToast
      shouldCopyAndPasteFileBeAccepted={() => takesPaste}
      getUploadUrl={async () => uploadUrlOf({ list, element: await getFilesField() })}
      onUploadComplete={async files => {
        if (files.length === 0) return;
        await voxnik.dispatch(voxnik.entry(listEntry).addFiles({ files, elementUuid: (await getFilesField()).uuid }));
      }}
    />
  );
}
