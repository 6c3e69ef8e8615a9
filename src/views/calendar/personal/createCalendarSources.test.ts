/*
 * Follows the sources of the personal calendar through one story, with an opened test account and
 * two lists in one workspace. Both lists are put on the calendar, the date field of one is
 * deprecated, the other is hidden and shown again, and at last the calendar is narrowed to one
 * person. Each step builds on the settings that the former ones left in the view. What depends on
 * loaded fields is polled, while stored settings are read at once.
 */
import { beforeAll, expect, onTestFinished, test } from 'vitest';
import type { Session } from '@/accounts/session/createSession';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import type { PersonalCalendarSettings } from '@/collection/viewModel/viewSettings';
import { loadLaterTexts } from '@/localization/textTables';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { categoryColors } from '@/shared/constants/categoryColors';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { userViewModi } from '@/shared/constants/viewTypes';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { createCalendarSources } from './createCalendarSources';

beforeAll(() => loadLaterTexts());

test('a source that cannot be read is left out, stays stored, and is neither changed nor lost with the others', async () => {
  const { voxnik, data, ada, inbox, work } = await openAccount();
  // The services have to be provided before createCalendarSources runs, because it asks for the
  // store and the workspaces while it sets itself up.
  VoxnikStore.provide(() => voxnik);
  AuthenticationService.provide(() => ({ isGuest: () => false }) as Session);
  // A list's own icon colours would take precedence in add. Without them the colours come from the
  // palette, which is what is checked below.
  const plain = (listId: number): List => ({ ...data.lists.get(listId)!, iconColor: null, iconBackgroundColor: null });
  const lists = [plain(inbox.listId), plain(work.listId)];
  const workspaces$ = new ObservableValue([{ name: 'Home', lists }] as WorkspaceWithLists[]);
  WorkspacesAndListsLiveCache.provide(() => ({ workspaces$ }) as never);
  const scope = new Scope();
  onTestFinished(() => scope.destroy());

  const stored = await voxnik.userViews().loadPreferred({ viewType: userViewModi.USER_CALENDAR });
  const view = new ViewModel<PersonalCalendarSettings>(stored);
  const sources = createCalendarSources(scope, view);
  const shows = (text: string) =>
    expect
      .poll(() => {
        const shown = sources.shown$.getValue()?.map(({ list }) => (list.id === work.listId ? 'work' : 'inbox'));
        // Until the fields are loaded for the first time, shown$ is null and the text ends in
        // "undefined". So the wait for "0 Calendars: " also waits for that first load.
        return `${sources.countText()}: ${shown?.join(' ')}`;
      })
      .toBe(text);
  await shows('0 Calendars: ');

  const field = { name: 'Meeting', elementcategory: elementCategoryByName('Date').id };
  const meeting = await voxnik.dispatch(voxnik.elements({ listId: inbox.listId }).create(field));
  sources.add(lists[0]!, meeting);
  sources.add(lists[1]!, work.field('dueDate'));
  await shows('2 Calendars: inbox work');
  // The first source finds all colours unused and gets the first one. That one then counts one
  // use, so the second source gets the next.
  expect(view.settings.sources!.map(({ color }) => color)).toEqual(
    categoryColors.slice(0, 2).map(({ colorHex }) => colorHex),
  );

  await voxnik.dispatch(voxnik.element(meeting).deprecate());
  // The count leaves out the unreadable source altogether, hence "1" and not "1/2".
  await shows('1 Calendar: work');
  sources.change(sources.sourceOf(work.listId)!, { visible: false });
  await shows('0/1 Calendar: ');
  // The change maps over the stored sources and not over the readable ones, so the inbox keeps its
  // place and its visibility.
  expect(view.settings.sources).toMatchObject([
    { listId: inbox.listId, visible: true },
    { listId: work.listId, visible: false },
  ]);

  sources.change(sources.sourceOf(work.listId)!, { visible: true });
  view.extendSettings({ filterByUserId: ada.user.id });
  const person = { elementId: work.field('assignments').id, filterPersons: [ada.user.id] };
  // No polling is needed: the filter is derived from fields that are already loaded. The work list
  // comes first because the inbox is still left out.
  expect(sources.shown$.getValue()![0]!.filter).toMatchObject({ OR: { TERMS: [person] } });
});
