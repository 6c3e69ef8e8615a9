import { editInDialog } from '@/controls/cells/editInDialog';
import { mayEdit } from '@/controls/cells/mayEdit';
import { t } from '@/localization/t';
import type { CellEditor, CellInput, CellRequest, ValueProps } from '@/controls/FieldType';
import { facesOf, loadFacesOf } from '@/controls/fieldTypes';
import { saveValues } from '@/controls/values/saveValues';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import type { CellHost, CellName } from './CellCursor';
import type { NewRow } from './createNewRow';

type Editing = CellName & { editor: CellEditor; scope: Scope };

/** Handles input to a cell that is selected but not edited. True when that was all, and no edit needs to begin. */
async function isTaken(request: CellRequest, input: CellInput): Promise<boolean> {
  const { inGrid } = facesOf(request.listElement);
  if (inGrid?.takeInput) return inGrid.takeInput({ ...request, input });
  if (input.kind !== 'pasted' || Object.keys(input.values).length === 0) return false;
  await request.save(input.values);
  return true;
}

/** Begins and ends edits in a grid, in which at most one cell is edited at a time. */
export function createCellEdit(scope: Scope, newRow: NewRow, { titlesNameField }: CellHost) {
  const editing$ = new ObservableValue<Editing | null>(null);

  async function makeEditor(scope: Scope, request: CellRequest): Promise<CellEditor | null> {
    const { inGrid, edit, Cell } = facesOf(request.listElement);
    const inCell = inGrid?.openEditor?.(scope, request);
    if (inCell || !edit) return inCell ?? null;
    // The dialog changes a stored entry, so that of a new row has to be created first.
    const listEntry = await newRow.confirmed(request.listEntry);
    const title = !titlesNameField && inGrid?.dialogTitle ? t(inGrid.dialogTitle) : undefined;
    return editInDialog({ ...request, listEntry, isNewRow: false }, of => edit({ ...of, title }), Cell);
  }

  function finish(ended: Editing): void {
    if (editing$.getValue() === ended) editing$.setValue(null);
    ended.scope.destroy();
  }

  return {
    editing$: editing$.readOnly(),

    /** "impossible" when the field's type has no editor. */
    async begin(value: ValueProps, input?: CellInput): Promise<'begun' | 'refused' | 'done' | 'impossible'> {
      const { listEntry, listElement } = value;
      if (!mayEdit(value)) return 'refused';
      await loadFacesOf([listElement]);
      const isNewRow = newRow.isNew(listEntry.uuid);
      const request: CellRequest = {
        ...value,
        input,
        isNewRow,
        save: values => (isNewRow ? newRow.save(listEntry, values) : saveValues(value, values)),
      };
      if (input && (await isTaken(request, input))) return 'done';

      const editScope = scope.child();
      const editor = await makeEditor(editScope, request);
      if (!editor) {
        editScope.destroy();
        return 'impossible';
      }
      const editing = { entryUuid: listEntry.uuid, fieldUuid: listElement.uuid, editor, scope: editScope };
      editing$.setValue(editing);
      void editor.ended?.then(() => finish(editing));
      return 'begun';
    },

    /** Saves. False when that failed: then the editor stays. */
    async end(): Promise<boolean> {
      const editing = editing$.getValue();
      if (!editing) return true;
      if (!(await editing.editor.accept())) return false;
      finish(editing);
      return true;
    },

    /**
     * To be called when the row of the editor has disappeared. If its text cannot be saved now, it is kept as a draft
     * until the next start.
     */
    leave(): void {
      const editing = editing$.getValue();
      if (editing) finish(editing);
    },

    abort(): void {
      const editing = editing$.getValue();
      if (!editing) return;
      editing.editor.reset();
      finish(editing);
    },
  };
}
