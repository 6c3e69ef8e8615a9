import { followMatchingEntries } from '@/controls/references/followMatchingEntries';
import type { FollowedEntries } from '@/controls/references/FollowedEntries';
import { outlineOf } from '@/shared/entries/outlineOf';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';

export interface AllEntriesInput {
  list$: ReadOnlyObservableValue<List>;
  /** If a Subentries field is given, only entries that are part of its outline are loaded. */
  connectedBy$?: ReadOnlyObservableValue<Element>;
  /** Called when the first load fails, and there is nothing to show. */
  onFailure?(error: unknown): void;
}

/**
 * All entries of a list that are not archived, for views that need them all at once. `entries$` has no particular
 * order, and changes once for each batch of changes. Until `state$` is "loaded", an empty result does not mean that the
 * list is empty.
 */
export function createAllEntries(scope: Scope, { list$, connectedBy$, onFailure }: AllEntriesInput): FollowedEntries {
  const { id: listId } = list$.getValue();
  const entries$ = new ObservableValue<readonly Entry[]>([]);
  const state$ = new ObservableValue<'loading' | 'loaded' | 'failed'>('loading');
  let own: Scope | undefined;
  let reload = () => Promise.resolve();

  function follow(field?: Element) {
    own?.destroy();
    own = scope.child();
    const followed = followMatchingEntries(own, {
      listId,
      term: field && makeFilterTreeBuilder({ listElements: [] }).subentryTerm({ elementId: field.id, connected: true }),
      matches: field && outlineOf(field).isConnected,
      onFailure,
    });
    reload = followed.reload;
    own.add(followed.entries$.onChange(entries => entries$.setValue(entries)));
    own.add(followed.state$.stream(state => state$.setValue(state)));
  }

  if (connectedBy$) {
    const uuid$ = scope.ComputedObservableValue([connectedBy$], ({ uuid }) => uuid);
    scope.add(uuid$.stream(() => follow(connectedBy$.getValue())));
  } else follow();
  return { entries$: entries$.readOnly(), state$: state$.readOnly(), reload: () => reload() };
}
