import { ObservableValue } from '@/shell/ObservableValue';

export interface InlineEditOwner {
  /** The text to edit. */
  value: string;
  /** False refuses; a record gives another text to edit. */
  onEditStart?: () => boolean | { value: string } | void;
  /** Also called with equal texts. The editor stays until this has settled, and stays open when it fails. */
  onEditEnd?: (newValue: string, oldValue: string) => unknown;
}

export interface InlineEditState {
  oldValue: string;
  selectText: boolean;
  isSaving?: boolean;
  failure?: { error: unknown };
}

/** The course of an edit in place: idle (null), editing, saving, and back to editing when the save fails. */
export function createInlineEdit(owner: { readonly current: InlineEditOwner }) {
  const state$ = new ObservableValue<InlineEditState | null>(null);
  let keepOpen = false;

  return {
    state$: state$.readOnly(),

    setKeepOpen(flag: boolean) {
      keepOpen = flag;
    },

    start({ selectText = false } = {}) {
      if (state$.getValue()) return;
      const { value, onEditStart, onEditEnd } = owner.current;
      const answer = onEditStart?.();
      const oldValue = answer && typeof answer === 'object' ? answer.value : value.trim();
      if (answer === false) onEditEnd?.(oldValue, oldValue);
      else state$.setValue({ oldValue, selectText });
    },

    /** `force` is for an editor that leaves the page, and so cannot be kept open. */
    async end(newValue: string, force = false) {
      const state = state$.getValue();
      if (!state || state.isSaving || (keepOpen && !force)) return;
      state$.setValue({ ...state, isSaving: true, failure: undefined });
      try {
        await owner.current.onEditEnd?.(newValue, state.oldValue);
      } catch (error) {
        if (force) throw error;
        if (newValue !== state.oldValue.trim()) return state$.setValue({ ...state, failure: { error } });
      }
      state$.setValue(null);
    },
  };
}
