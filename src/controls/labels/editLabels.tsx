import { useLayoutEffect, useState } from 'preact/hooks';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { insertTyped } from '../cells/insertTyped';
import { overCell, savingOnAccept } from '../cells/cellDialogs';
import type { EditRequest } from '../FieldType';
import { storedChoice, withNewLabel } from './labelChoice';
import { saveLabelChoice } from './saveLabelChoice';
import { VoxnikUiCategoriesEdit } from './VoxnikUiCategoriesEdit';

function Editor({ request, dialog }: { request: EditRequest; dialog: DialogHandle }) {
  const { list, listEntry, listElement, initialInput } = request;
  const stored = storedChoice(listEntry, listElement);
  const [choice, setChoice] = useState(stored);

  useLayoutEffect(() => {
    if (initialInput) insertTyped(initialInput);
  }, []);

  dialog.setCloseHandler(
    savingOnAccept(() => {
      const accepted = withNewLabel(choice, listElement);
      setChoice(accepted);
      return saveLabelChoice(request, accepted, stored);
    }),
  );

  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          <VoxnikUiCategoriesEdit
            {...{ list, listElement, choice }}
            onChange={setChoice}
            beginsWithSearch={!!initialInput}
            onEnter={() => void dialog.submit()}
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

export const editLabels = (request: EditRequest) =>
  createDialog({
    ...overCell(request),
    isForm: true,
    body: ({ dialog }) => <Editor {...{ request, dialog }} />,
  }).open();
