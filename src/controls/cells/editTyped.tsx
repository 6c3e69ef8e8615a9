import { useState } from 'preact/hooks';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { EditRequest } from '../FieldType';
import { saveValues } from '../values/saveValues';
import type { TypedValue } from '../values/TypedValue';
import { TypedValueRow } from '../values/TypedValueRow';
import { overCell, savingOnAccept } from './cellDialogs';

function Editor({ kind, request, dialog }: { kind: TypedValue; request: EditRequest; dialog: DialogHandle }) {
  const { listEntry, listElement, initialInput } = request;
  const [stored] = useState(() => kind.textOf(listEntry, listElement));
  const [text, setText] = useState(initialInput ? kind.withInitialInput(stored, initialInput) : stored);

  dialog.setCloseHandler(closing => {
    const values = kind.valuesOf(text, listElement);
    if (!values) return closing.isSubmit ? undefined : closing.reject();
    return savingOnAccept(async () => (text === stored ? undefined : saveValues(request, values)))(closing);
  });

  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          <TypedValueRow
            {...{ kind, listElement }}
            autofocus={{ onMobile: true }}
            value={text}
            onChange={setText}
            onEnter={() => void dialog.submit()}
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/**
 * One input over the cell. If the text is not a valid value, Enter leaves it there to be corrected, and closing drops
 * it.
 */
export const editTyped = (kind: TypedValue) => (request: EditRequest) =>
  createDialog({
    ...overCell(request),
    showHeader: false,
    body: ({ dialog }) => <Editor {...{ kind, request, dialog }} />,
  }).open();
