import { followListUsers } from '@/access/members/followListUsers';
import type { ListWithFields } from '@/collection/entries/EntrySource';
import { eventBus } from '@/shared/eventBus';
import type { List } from '@/shared/records/list';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { StoredPersonalView } from './PersonalView';
import { assignedTo, type Terms } from './taskFilters';

export type AssigneeFilter = ReturnType<typeof createAssigneeFilter>;

/** "Assigned to Me" in Today and Week. It narrows only shared lists: in any other, every task is the user's own. */
export function createAssigneeFilter(scope: Scope, view: StoredPersonalView, lists$: ReadOnlyObservableValue<List[]>) {
  const isOn$ = scope.ComputedObservableValue([view.settings$], settings => Number.isFinite(settings.filterByUserId));
  const narrowedListIds$ = new ObservableValue(new Set<number>());
  const isKnown$ = new ObservableValue(false);
  const myId = AuthenticationService().currentUser$.getValue()!.id;
  let following: Scope | undefined;

  function followMembersOf(lists: List[]) {
    following?.destroy();
    const inner = (following = scope.child());
    const members = lists.map(list => ({ id: list.id, ...followListUsers(inner, list) }));

    function update() {
      if (!members.every(({ users$, error$ }) => users$.getValue() || error$.getValue())) return;
      const shared = members.filter(({ users$ }) => (users$.getValue()?.length ?? 0) > 1);
      narrowedListIds$.setValue(new Set(shared.map(({ id }) => id)));
      isKnown$.setValue(true);
      eventBus.emit('voxnik-assignee-filter-changed');
    }
    const sources = members.flatMap(({ users$, error$ }) => [users$, error$]);
    inner.add(ObservableValue.stream(sources, update));
  }
  scope.add(ObservableValue.stream([isOn$, lists$], (isOn, lists) => followMembersOf(isOn ? lists : [])));

  return {
    isOn$,
    narrowedListIds$: narrowedListIds$.readOnly(),
    /** False until it is known for the first time which lists are shared. */
    isKnown$: isKnown$.readOnly(),

    termsFor: (of: ListWithFields): Terms =>
      (narrowedListIds$.getValue().has(of.list.id) && assignedTo(of, myId)) || [],

    toggle(): void {
      view.extendSettings({ filterByUserId: isOn$.getValue() ? null : myId });
      view.save().catch(reportDialogFailure);
    },
  };
}
