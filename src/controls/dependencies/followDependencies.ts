import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import { valueOf } from '@/shared/records/entry';
import type { Scope } from '@/shell/Scope';
import type { DetailProps } from '../FieldType';
import { followLinkedEntries } from '../references/followLinkedEntries';
import { followMatchingEntries } from '../references/followMatchingEntries';

/**
 * The entries for which an entry waits, and those that wait for it. Only the first are stored in the entry. The others
 * have to be searched for.
 */
export function followDependencies(scope: Scope, props: Pick<DetailProps, 'listElement' | 'listEntry$'>) {
  const { listElement, listEntry$ } = props;
  const { listId, uuid } = listEntry$.getValue();
  const links$ = scope.ComputedObservableValue(
    [listEntry$],
    entry => valueOf(entry, listElement, 'references_sort') ?? [],
  );
  return {
    previous: followLinkedEntries(scope, listId, links$),
    next: followMatchingEntries(scope, {
      listId,
      term: makeFilterTreeBuilder({ listElements: [listElement] }).term({ elementId: listElement.id, value: [uuid] }),
      matches: entry => !!valueOf(entry, listElement, 'references')?.includes(uuid),
    }),
  };
}
