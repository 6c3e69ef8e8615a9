import type { ComponentType } from 'preact';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import type { ListFilter } from '../filter/ListFilter';
import type { ViewModel } from '../viewModel/ViewModel';
import type { ViewSettings } from '../viewModel/viewSettings';

/** What the list's page gives a view, and wants to hear from it. */
export interface ViewInputs<Settings extends ViewSettings = ViewSettings> {
  list$: ReadOnlyObservableValue<List>;
  /** Never without the fields that its type requires: the view ends instead. */
  listElements$: ReadOnlyObservableValue<Element[]>;
  /** Set again when one of its terms changes. */
  filter$: ReadOnlyObservableValue<ListFilter>;
  view: ViewModel<Settings>;
  /** The entry that the address names, by any of its ids. */
  openEntryAllId$: ReadOnlyObservableValue<string | undefined>;

  /** In the order in which they are shown: the list's shortcuts and the details go by it. */
  onVisibleEntries(entries: readonly Entry[]): void;
  /** The first entries are there, or there are none. */
  onLoaded(): void;
  /** There is nothing to show. The page ends the view, says so, and offers another try. */
  onFailure(error: unknown): void;
}

/**
 * One type of view. It loads its own entries, follows their changes and loads them anew at the data layer's
 * `onReloadNeeded`. Address, counts, rooms, the list's shortcuts, details and failure are the page's business.
 */
export interface ViewModule<Settings extends ViewSettings, Controller> {
  create(scope: Scope, inputs: ViewInputs<Settings>): Controller;
  /** Fills a flex column, takes the keys of its own scope, and reaches the bar's slots through a `Portal`. */
  View: ComponentType<{ controller: Controller }>;
  /** Its rows in the dialog of the view's settings. */
  Settings?: ComponentType<{ controller: Controller }>;
}

// oxlint-disable-next-line typescript/no-explicit-any -- the page hands a controller on without looking into it
export type AnyViewModule<Settings extends ViewSettings = ViewSettings> = ViewModule<Settings, any>;
