import { isEqual } from 'es-toolkit';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';

export interface EditedValue<Copy> {
  /** Returns the stored value in the form that the editor needs. Called once, when an edit begins. */
  read(): Copy;
  /** Called only if the copy differs from `from`, which is what the edit began with or has saved last. */
  save(copy: Copy, from: Copy): unknown;
  /** Called when the copy has been saved or dropped. A stored draft of it is no longer needed. */
  onSettled?(copy: Copy): void;
}

/**
 * The edit of one value. It works on a copy, which changes from elsewhere leave alone. However the edit ends, also with
 * the scope, the copy is saved if it was changed. Only `reset` drops it.
 */
export function createControlEdit<Copy extends {}>(
  scope: Scope,
  value: EditedValue<Copy>,
  onFailure: (error: unknown) => void,
) {
  /** Null while the value is not being edited. */
  const copy$ = new ObservableValue<Copy | null>(null);
  let saved: Copy;
  let saving: Promise<boolean> | undefined;

  async function save(typed: Copy): Promise<boolean> {
    const from = saved;
    try {
      saved = typed;
      await value.save(typed, from);
      value.onSettled?.(typed);
      return true;
    } catch (error) {
      saved = from;
      onFailure(error);
      return false;
    }
  }

  /** Saves without ending the edit. False when this save, or one that was still running, has failed. */
  async function update(): Promise<boolean> {
    const copy = copy$.getValue();
    if (copy === null) return true;
    if (!isEqual(copy, saved)) {
      // A save goes on from the one before, which may still fail.
      if (saving) return saving.then(update);
      return (saving = save(copy).finally(() => (saving = undefined)));
    }
    const isSaved = (await saving) ?? true;
    if (isSaved) value.onSettled?.(copy);
    return isSaved;
  }
  scope.add(() => void update());

  return {
    copy$: copy$.readOnly(),
    update,

    start() {
      if (copy$.getValue() === null) copy$.setValue((saved = value.read()));
    },

    /** Goes on from what is stored now. False if something that was typed is not saved. */
    refresh(): boolean {
      if (saving || !isEqual(copy$.getValue(), saved)) return false;
      copy$.setValue((saved = value.read()));
      return true;
    },

    set(copy: Copy) {
      if (copy$.getValue() !== null) copy$.setValue(copy);
    },

    /**
     * Saves and ends the edit. The editor stays until the save has succeeded, so that the old value does not flash up.
     * After a failure it remains open.
     */
    async accept() {
      const updating = update();
      const copy = copy$.getValue();
      if ((await updating) && copy$.getValue() === copy) copy$.setValue(null);
    },

    reset() {
      const copy = copy$.getValue();
      if (copy !== null) value.onSettled?.(copy);
      copy$.setValue(null);
    },
  };
}

export type ControlEdit<Copy extends {}> = ReturnType<typeof createControlEdit<Copy>>;
