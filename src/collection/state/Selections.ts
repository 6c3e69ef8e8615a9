import { computed, signal, untracked } from '@preact/signals';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { EntrySelection } from './EntrySelection';

type InList = { listId: number };
/** With `deprecatedEntries`, this means the selection in the list's archive. */
export type SelectionKey = InList & { deprecatedEntries?: boolean };
type EntryKey = InList & { listEntryUuid: string; isDeprecated?: boolean };
type ElementKey = InList & { listElementUuid: string };

interface KeptSelection {
  selectAll: boolean;
  /** With `selectAll`, these are the entries that are not selected. */
  listEntryUuids: string[];
  count: number;
}

const newListState = () => ({
  main: new EntrySelection(),
  deprecated: new EntrySelection(),
  elementUuids: new Set<string>(),
  isModeActive: false,
});

/**
 * What is selected in each list. "All" is stored as a flag and not as a list of uuids, so that no operation takes
 * longer in a longer list. A component that reads a flag or a number here is drawn again only when that value changes.
 */
export class Selections {
  readonly #lists = new Map<number, ReturnType<typeof newListState>>();
  readonly #changes = ChangeCallbackMixin();
  readonly #revision = signal(0);
  readonly #countFilteredEntries: () => number;
  readonly onChange = this.#changes.onChange;

  constructor(countFilteredEntries: () => number) {
    this.#countFilteredEntries = countFilteredEntries;
  }

  triggerChange(): void {
    untracked(() => {
      this.#revision.value++;
      this.#changes.triggerChange();
    });
  }

  resetSelection(key: SelectionKey): void {
    this.setSelectAllFlag({ ...key, selectAll: false });
  }

  reverseSelection(key: SelectionKey): void {
    this.#entries(key).reverse();
    this.triggerChange();
  }

  replaceSelection({ selectedUuids, ...key }: SelectionKey & { selectedUuids: readonly string[] }): void {
    const entries = this.#entries(key);
    if (!entries.selectAll && entries.uuids.join() === selectedUuids.join()) return;
    entries.replace(selectedUuids);
    this.triggerChange();
  }

  /** Clears the selections of all lists first. */
  replaceSelectionGlobally(selections: (SelectionKey & { selectedUuids: readonly string[] })[] = []): void {
    this.#lists.clear();
    for (const selection of selections) this.#entries(selection).replace(selection.selectedUuids);
    this.triggerChange();
  }

  setSelectionOfListEntryByUuid({ isSelected, ...key }: EntryKey & { isSelected: boolean }): void {
    const entries = this.#around(key);
    const wasSelected = entries.has(key.listEntryUuid);
    entries.set(key.listEntryUuid, isSelected);
    if (wasSelected !== isSelected) this.triggerChange();
  }

  toggleListEntrySelected(key: EntryKey): void {
    this.setSelectionOfListEntryByUuid({ ...key, isSelected: !this.isListEntrySelected(key) });
  }

  isListEntrySelected(key: EntryKey): boolean {
    return this.#answer(() => this.#around(key).has(key.listEntryUuid));
  }

  /**
   * The selection for a change that begins only after a dialog or a question. What others add meanwhile is an exception
   * from "all", so the returned function is to be called when the change begins. If "all" is no longer selected by then,
   * it returns the same as the last time.
   */
  keepSelection(key: SelectionKey): () => KeptSelection {
    const read = () => ({
      selectAll: this.getSelectAllFlag(key),
      listEntryUuids: this.getSelectedListEntryUuids(key),
      count: this.countSelectedListEntries(key),
    });
    let chosen = read();
    return () => (chosen = chosen.selectAll && this.getSelectAllFlag(key) ? read() : chosen);
  }

  /** With the select-all flag, these are the entries that are not selected. */
  getSelectedListEntryUuids(key: SelectionKey): string[] {
    return this.#entries(key).uuids;
  }

  /** `filteredCount` is needed only for a list that is not open. */
  countSelectedListEntries({ filteredCount, ...key }: SelectionKey & { filteredCount?: number }): number {
    return this.#answer(() => this.#entries(key).count(filteredCount ?? this.#countFilteredEntries()));
  }

  areAllListEntriesSelected(key: SelectionKey): boolean {
    return this.#answer(() => this.#entries(key).isAll);
  }

  getSelectAllFlag(key: SelectionKey): boolean {
    return this.#answer(() => this.#entries(key).selectAll);
  }

  setSelectAllFlag(params: SelectionKey & { selectAll: boolean; resetSelection?: boolean }): void {
    const { selectAll, resetSelection = true } = params;
    const entries = this.#entries(params);
    if (resetSelection) entries.replace([], selectAll);
    else if (entries.selectAll !== selectAll) entries.reverse();
    this.triggerChange();
  }

  /**
   * To be called for entries that have appeared or disappeared without the person's doing. `placeOf` tells whether an
   * entry is now counted in the list, in its archive or nowhere.
   */
  excludeEntries<Moved extends InList & { uuid: string }>(
    entries: readonly Moved[],
    placeOf: (entry: Moved) => 'main' | 'deprecated' | null,
  ): void {
    let hasChanged = false;
    for (const entry of entries) {
      const state = this.#lists.get(entry.listId);
      const place = state && placeOf(entry);
      for (const part of ['main', 'deprecated'] as const) {
        if (state?.[part].exclude(entry.uuid, place === part)) hasChanged = true;
      }
    }
    if (hasChanged) this.triggerChange();
  }

  /** In this mode a tap selects a card instead of opening it. */
  isEntrySelectionModeActive(key: InList): boolean {
    return this.#answer(() => this.#list(key).isModeActive);
  }

  setEntrySelectionModeActive({ active, ...key }: InList & { active: boolean }): void {
    this.#list(key).isModeActive = active;
    this.triggerChange();
  }

  resetElementSelection(key: InList): void {
    this.replaceElementSelection({ ...key, listElementUuids: [] });
  }

  replaceElementSelection({ listElementUuids, ...key }: InList & { listElementUuids: readonly string[] }): void {
    this.#list(key).elementUuids = new Set(listElementUuids);
    this.triggerChange();
  }

  setSelectionOfListElement({ isSelected, listElementUuid, ...key }: ElementKey & { isSelected: boolean }): void {
    const { elementUuids } = this.#list(key);
    if (elementUuids.has(listElementUuid) === isSelected) return;
    elementUuids[isSelected ? 'add' : 'delete'](listElementUuid);
    this.triggerChange();
  }

  getSelectedListElementUuids(key: InList): string[] {
    return [...this.#list(key).elementUuids];
  }

  isListElementSelected(key: ElementKey): boolean {
    return this.#answer(() => this.#list(key).elementUuids.has(key.listElementUuid));
  }

  #answer<T>(read: () => T): T {
    return computed(() => {
      void this.#revision.value;
      return read();
    }).value;
  }

  #list({ listId }: InList) {
    let state = this.#lists.get(listId);
    if (!state) this.#lists.set(listId, (state = newListState()));
    return state;
  }

  #entries(key: SelectionKey) {
    return this.#list(key)[key.deprecatedEntries ? 'deprecated' : 'main'];
  }

  #around({ listId, isDeprecated }: EntryKey) {
    return this.#entries({ listId, deprecatedEntries: isDeprecated });
  }
}
