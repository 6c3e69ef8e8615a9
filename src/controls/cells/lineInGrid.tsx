import { t } from '@/localization/t';
import { isKey } from '@/shell/input/EventKeyCodes';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { createControlEdit, type ControlEdit } from '../createControlEdit';
import type { CellEditor, CellRequest, InGrid } from '../FieldType';
import type { TypedValue } from '../values/TypedValue';
import { LineInput } from './LineInput';

/** Makes an edit from the details usable in a cell. */
export const endsOf = (edit: Pick<ControlEdit<{}>, 'accept' | 'reset' | 'copy$'>) => ({
  async accept() {
    await edit.accept();
    return edit.copy$.getValue() === null;
  },
  reset: edit.reset,
});

function firstText(kind: TypedValue, { listEntry, listElement, input }: CellRequest): string {
  const stored = kind.textOf(listEntry, listElement);
  if (input?.kind === 'typed') return kind.withInitialInput(stored, input.text);
  if (input?.kind === 'pasted') return kind.textOf({ ...listEntry, ...input.values }, listElement);
  return input ? '' : stored;
}

/**
 * For numbers and links, which are typed into their cell. If the text is not a valid value, Enter leaves it there to be
 * corrected, and leaving the cell drops it.
 */
export const lineInGrid = (kind: TypedValue): InGrid => ({
  openEditor(scope, request): CellEditor {
    const { listEntry, listElement } = request;
    const edit = createControlEdit<string>(
      scope,
      {
        read: () => kind.textOf(listEntry, listElement),
        async save(text) {
          const values = kind.valuesOf(text, listElement);
          if (values) await request.save(values);
        },
      },
      reportDialogFailure,
    );
    const text = () => edit.copy$.getValue() ?? '';
    const isWrong = () => !kind.valuesOf(text(), listElement);
    edit.start();
    edit.set(firstText(kind, request));

    return {
      ...endsOf(edit),
      type: typed => edit.set(text() + typed),
      keepsKey: event => !isKey(event, 'UpArrow', 'DownArrow') && !(isKey(event, 'Enter') && !isWrong()),
      draw: () => (
        <LineInput
          {...kind.input}
          aria-label={listElement.name}
          placeholder={t(kind.placeholder)}
          autocapitalize="off"
          spellcheck={false}
          hasProblem={isWrong()}
          title={isWrong() && kind.problem ? t(kind.problem) : undefined}
          value={text()}
          onChange={edit.set}
        />
      ),
    };
  },
  takeInput: ({ input }) => input.kind === 'pasted' && Object.keys(input.values).length === 0,
});
