import type { ComponentChildren } from 'preact';
import type { ViewModel } from '../viewModel/ViewModel';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { compileFilter } from '@/shared/filters/compileFilter';
import { ObservableValue } from '@/shell/ObservableValue';
import { AuthenticationService } from '@/shell/services';
import type { ListFilter } from '../filter/ListFilter';

type Named = Pick<Entry, 'uuid'> | null | undefined;

/** Stores a model in the observable, and reports it again whenever the model itself changes. */
function relayInto<Model extends { onChange(observer: () => void): () => void }>(
  model$: ObservableValue<Model | null>,
) {
  let stopFollowing: (() => void) | undefined;
  return (model: Model | null): void => {
    stopFollowing?.();
    stopFollowing = model?.onChange(() => model$.setValue(model));
    model$.setValue(model);
  };
}

/**
 * What the list page shows. The page sets the list, the view, the fields and the filter. The view reports its counts
 * and entries, and when it has loaded. A component that calls a getter in its markup is drawn again only when that
 * value changes.
 */
export class OpenList {
  readonly #list$ = new ObservableValue<List | null>(null);
  readonly #view$ = new ObservableValue<ViewModel | null>(null);
  readonly #viewSettings$ = new ObservableValue<ComponentChildren>(null);
  readonly #elements$ = new ObservableValue<Element[]>([]);
  readonly #filter$ = new ObservableValue<ListFilter | null>(null);
  readonly #isLoading$ = new ObservableValue(false);
  readonly #entriesCount$ = new ObservableValue(0);
  readonly #filteredCount$ = new ObservableValue(0);
  readonly #narrowerFilter$ = new ObservableValue<FilterTree | null>(null);
  readonly #shownCount$ = new ObservableValue(0);
  readonly #visibleEntries$ = new ObservableValue<readonly Entry[]>([]);

  readonly list$ = this.#list$.readOnly();
  readonly getList = () => this.#list$.getValue();
  readonly setList = (list: List | null) => this.#list$.setValue(list);
  readonly onSelectedListChanged = (observer: () => void) => this.#list$.onChange(observer);

  readonly getView = () => this.#view$.getValue();
  readonly setView = relayInto(this.#view$);
  readonly onSelectedViewChanged = (observer: (view: ViewModel | null) => void) => this.#view$.onChange(observer);

  /** The rows that the shown view adds to the dialog of its settings. */
  readonly getViewSettings = () => this.#viewSettings$.getValue();
  readonly setViewSettings = (rows: ComponentChildren) => this.#viewSettings$.setValue(rows);

  readonly getElements = () => this.#elements$.getValue();
  readonly setElements = (elements: Element[]) => this.#elements$.setValue(elements);
  readonly onSelectedListElementsChanged = (observer: () => void) => this.#elements$.onChange(observer);

  readonly getFilter = () => this.#filter$.getValue();
  readonly setFilter = relayInto(this.#filter$);
  readonly onSelectedFilterChanged = (observer: (filter: ListFilter | null, former: ListFilter | null) => void) =>
    this.#filter$.onChange(observer);

  readonly isLoading$ = this.#isLoading$.readOnly();
  readonly isCollectionLoading = () => this.#isLoading$.getValue();
  readonly setCollectionLoadingTo = (isLoading: boolean) => this.#isLoading$.setValue(isLoading);
  readonly onCollectionIsLoadingChanged = (observer: () => void) => this.#isLoading$.onChange(observer);

  readonly countEntries = () => this.#entriesCount$.getValue();
  readonly setEntriesCount = (count: number) => this.#entriesCount$.setValue(count);
  readonly countFilteredEntries = () => this.#filteredCount$.getValue();
  readonly setFilteredEntriesCount = (count: number) => this.#filteredCount$.setValue(count);
  readonly onEntryCountsChanged = (observer: () => void) =>
    ObservableValue.onChange([this.#entriesCount$, this.#filteredCount$, this.#shownCount$], observer);

  /**
   * Resolves once the counts belong to the present filter, and rejects if they cannot be had. Whoever names a count in a
   * question waits for it. The page that keeps the counts sets this.
   */
  whenCounted = async (): Promise<void> => {};

  /** Set while the view hides some of the entries that pass the filter. "All" then means only those that it shows. */
  readonly getNarrowerFilter = () => this.#narrowerFilter$.getValue();
  readonly setNarrowerFilter = (filter: FilterTree | null) => this.#narrowerFilter$.setValue(filter);
  readonly onNarrowerFilterChanged = (observer: () => void) => this.#narrowerFilter$.onChange(observer);
  readonly getFilterOfShown = (): FilterTree =>
    this.getNarrowerFilter() ?? this.getFilter()?.buildFilterCriteria() ?? {};
  readonly countShownEntries = () =>
    this.getNarrowerFilter() ? this.#shownCount$.getValue() : this.countFilteredEntries();
  readonly setShownCount = (count: number) => this.#shownCount$.setValue(count);

  /** Tells whether an entry is counted among those that "all" means. Those of other lists always are. */
  compileShown(): (entry: Entry) => boolean {
    const listId = this.getFilter()?.listId;
    const matches = compileFilter(this.getFilterOfShown(), {
      listElements: this.getElements(),
      currentUser: AuthenticationService().currentUser$.getValue(),
    });
    return entry => entry.listId !== listId || matches(entry);
  }

  /** In the order in which they are shown. */
  readonly getVisibleEntries = () => this.#visibleEntries$.getValue();
  readonly setVisibleEntries = (entries: readonly Entry[]) => this.#visibleEntries$.setValue(entries);
  readonly onVisibleEntriesChanged = (observer: () => void) => this.#visibleEntries$.onChange(observer);
  readonly countVisibleEntries = () => this.getVisibleEntries().length;

  /** By uuid, since an unsaved entry has no id; -1 when it is not shown. */
  indexOfEntry(entry: Named): number {
    return this.getVisibleEntries().findIndex(({ uuid }) => uuid === entry?.uuid);
  }

  /** For an entry that is not shown, this is the first one. */
  getNextEntry(entry: Named): Entry | null {
    return this.getVisibleEntries()[this.indexOfEntry(entry) + 1] ?? null;
  }

  getPreviousEntry(entry: Named): Entry | null {
    return this.getVisibleEntries()[this.indexOfEntry(entry) - 1] ?? null;
  }

  /**
   * The list is removed first. A change of filter ends the open list's selection, but the selection must still be there
   * when the list is opened again.
   */
  clear(): void {
    this.setList(null);
    this.setView(null);
    this.setElements([]);
    this.setFilter(null);
    this.setVisibleEntries([]);
    this.setEntriesCount(0);
    this.setFilteredEntriesCount(0);
  }
}
