import { isEqual } from 'es-toolkit';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';

export interface EditedValue<Copy> {
  /** The stored value as the editor takes it. Called once, when an edit begins. */
  read(): Copy;
  /** Only for a copy that differs from `from`: what the edit began with, or saved last. */
  save(copy: Copy, from: Copy): unknown;
  /** Takes in what others have stored meanwhile. The editor shows the result, and that is what is saved. */
  merge?(copy: Copy): Copy;
  /** The copy has been saved or dropped, so no draft of it need be kept. */
  onSettled?(copy: Copy): void;
}

/**
 * The edit of one value: a working copy that no change from elsewhere touches. Every way out but `reset` saves it, the
 * end of the scope too, and a copy that nobody has changed saves nothing.
 */
export function createControlEdit<Copy extends {}>(
  scope: Scope,
  value: EditedValue<Copy>,
  onFailure: (error: unknown) => void,
) {
  /** Null while the value is only read. */
  const copy$ = new ObservableValue<Copy | null>(null);
  let saved: Copy;
  let saving = Promise.resolve(true);

  async function save(typed: Copy): Promise<boolean> {
    const from = saved;
    try {
      saved = value.merge?.(typed) ?? typed;
      if (saved !== typed) copy$.setValue(saved);
      await value.save(saved, from);
      value.onSettled?.(typed);
      return true;
    } catch (error) {
      saved = from;
      onFailure(error);
      return false;
    }
  }

  /** Saves and goes on editing. False when the save failed, also one that was under way already. */
  async function update(): Promise<boolean> {
    const copy = copy$.getValue();
    if (copy === null) return true;
    if (!isEqual(copy, saved)) return (saving = save(copy).finally(() => (saving = Promise.resolve(true))));
    const isSaved = await saving;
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

    set(copy: Copy) {
      if (copy$.getValue() !== null) copy$.setValue(copy);
    },

    /** The editor stays until the entry shows the new value, and stays for good when the save fails. */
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
