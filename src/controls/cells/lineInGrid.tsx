import { t } from '@/localization/t';
import { isKey } from '@/shell/input/EventKeyCodes';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { createControlEdit, type ControlEdit } from '../createControlEdit';
import type { CellEditor, CellRequest, InGrid } from '../FieldType';
import type { TypedValue } from '../values/TypedValue';
import { LineInput } from './LineInput';

/** Left to `accept` and `reset`, an edit of the details serves a cell too. */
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

/** A number or a link is typed into its cell. A text that is no such value stays there after Enter, and is dropped on leaving. */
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
