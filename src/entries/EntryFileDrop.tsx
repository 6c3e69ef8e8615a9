import { ListElementGenerator } from '@/lists/elements/ListElementGenerator';
import { attachFiles } from '@/controls/files/fileChanges';
import { uploadUrlOf } from '@/ui/files/uploadUrlOf';
import { VoxnikFileUploadDragAndDropOverlay } from '@/ui/files/VoxnikFileUploadDragAndDropOverlay';
import type { EntryInList } from './EntryInterfaces';

interface Props extends EntryInList {
  takesPaste(): boolean;
  showInToast?: boolean;
}

/** Attaches files that are dropped on its parent to the list's first Files field, which is made where there is none. */
export function EntryFileDrop({ list, listEntry, takesPaste, showInToast }: Props) {
  const getFilesField = () => ListElementGenerator.getOrCreateFileElementForList({ list });
  return (
    <VoxnikFileUploadDragAndDropOverlay
      showInToast={showInToast}
      shouldCopyAndPasteFileBeAccepted={takesPaste}
      getUploadUrl={async () => uploadUrlOf({ list, element: await getFilesField() })}
      onUploadComplete={async files =>
        files.length > 0 && attachFiles({ listEntry, listElement: await getFilesField() }, files)
      }
    />
  );
}
