import { uniq } from 'es-toolkit';
import { voxnikAssignedToUserId$, voxnikUserTagsFilterByTagId$ } from '@/addons/personalViewChoices';
import { chosenTag } from '@/addons/userTags/chosenTag';
import type { ListChoiceOptions } from '@/collection/addItem/ListChooser';
import type { PersonalViewSettings } from '@/collection/viewModel/viewSettings';
import type { PublicUser } from '@/shared/records/user';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore, VoxnikUserTagsService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { columnByList } from './columnByList';
import type { PersonalView, StoredPersonalView } from './PersonalView';
import { allOf, askedByFlavour, assignedTo, taggedWith } from './taskFilters';

const MOST_RECENT_LISTS = 5;

interface RecentListsPlace {
  read(settings: PersonalViewSettings): number[] | undefined;
  write(ids: number[], settings: PersonalViewSettings): PersonalViewSettings;
}

/** The lists that were last chosen in the add line, kept in the view's settings. */
function recentLists(view: StoredPersonalView, { lists$ }: PersonalView['column'], place: RecentListsPlace) {
  const listsOf = (ids: number[]) => uniq(ids).flatMap(id => lists$.getValue().find(list => list.id === id) ?? []);
  const storedIds = () => [place.read(view.settings) ?? []].flat();
  return {
    getRecentLists: () => listsOf(storedIds()),
    onListSelected(list) {
      const ids = listsOf([list.id, ...storedIds()]).map(({ id }) => id);
      view.extendSettings(place.write(ids.slice(0, MOST_RECENT_LISTS), view.settings));
      view.save().catch(reportDialogFailure);
    },
  } satisfies ListChoiceOptions;
}

/** The entries with the chosen tag, or with any. A chosen tag that does not exist counts as no choice, as the bar shows. */
export function createTagsView(scope: Scope, view: StoredPersonalView): PersonalView {
  const { tags$, tagAssignments$ } = VoxnikUserTagsService();
  const column = columnByList(scope, of => allOf(taggedWith(chosenTag()?.id), askedByFlavour(of, view)));
  const hasTags = (listId: number) =>
    tagAssignments$.getValue().some(held => held.listId === listId && held.tagIds.length > 0);

  return {
    column: {
      ...column,
      sourceFilter: of => hasTags(of.list.id) && column.filter(of),
      filterDependencies: [voxnikUserTagsFilterByTagId$, tags$, tagAssignments$],
    },
    adding: recentLists(view, column, {
      read: settings => settings.recentListIds,
      write: recentListIds => ({ recentListIds }),
    }),
  };
}

/** The entries of the chosen person, or of the user. */
export function createAssignmentsView(scope: Scope, view: StoredPersonalView) {
  const myId = AuthenticationService().currentUser$.getValue()!.id;
  const personId = () => voxnikAssignedToUserId$.getValue() ?? myId;
  const column = columnByList(scope, of => allOf(assignedTo(of, personId()), askedByFlavour(of, view)));
  const suggestions = VoxnikStore().users().loadSuggestionsForAssignmentsView();

  return {
    personId,
    suggestedUsers$: ObservableValue.fromPromise<PublicUser[], null>(suggestions, null).readOnly(),
    column: { ...column, filterDependencies: [voxnikAssignedToUserId$] },
    adding: recentLists(view, column, {
      read: settings => settings.recentListIdsPerUserMap?.[personId()],
      write: (ids, settings) => ({
        recentListIdsPerUserMap: { ...settings.recentListIdsPerUserMap, [personId()]: ids },
      }),
    }),
  };
}
