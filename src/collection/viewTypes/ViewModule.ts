import type { ComponentType } from 'preact';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import type { ListFilter } from '../filter/ListFilter';
import type { ViewModel } from '../viewModel/ViewModel';
import type { ViewSettings } from '../viewModel/viewSettings';

/** What the list's page gives to a view, and what the view reports to it. */
export interface ViewInputs<Settings extends ViewSettings = ViewSettings> {
  list$: ReadOnlyObservableValue<List>;
  /** Always contains the fields that the type of view requires. When one is deleted, the view is ended. */
  listElements$: ReadOnlyObservableValue<Element[]>;
  /** Reports the same filter again when one of its terms has changed. */
  filter$: ReadOnlyObservableValue<ListFilter>;
  view: ViewModel<Settings>;
  /** The id of the entry in the address, which may be any of its ids. */
  openEntryAllId$: ReadOnlyObservableValue<string | undefined>;

  /** To be called with the entries in the order in which they are shown. Shortcuts and details use this order. */
  onVisibleEntries(entries: readonly Entry[]): void;
  /**
   * To be called with the filter of the entries in sight when the view begins to hide some that pass `filter$`, and with
   * null when it shows them again. "Select all" goes by it.
   */
  onNarrowerFilter(filter: FilterTree | null): void;
  /** To be called once the first entries are loaded, or it is known that there are none. */
  onLoaded(): void;
  /** To be called when the view has nothing to show. The page then ends it, tells the person and offers another try. */
  onFailure(error: unknown): void;
}

/**
 * One type of view. It loads its own entries, follows their changes and loads them again at `onReloadNeeded` of the
 * data layer. The page takes care of the address, the counts, the list's shortcuts, the details and failures.
 */
export interface ViewModule<Settings extends ViewSettings, Controller> {
  create(scope: Scope, inputs: ViewInputs<Settings>): Controller;
  /**
   * Fills a flex column and handles the keys of its own scope. It puts its buttons into the navigation bar through a
   * `Portal`.
   */
  View: ComponentType<{ controller: Controller }>;
  /** Rows that the view adds to the dialog of its settings. */
  Settings?: ComponentType<{ controller: Controller }>;
}

// oxlint-disable-next-line typescript/no-explicit-any -- the page hands a controller on without looking into it
export type AnyViewModule<Settings extends ViewSettings = ViewSettings> = ViewModule<Settings, any>;
