import { sortBy } from 'es-toolkit';
import { markEntryAsSeen } from '@/activity/notifications/markAsSeen';
import { loadFacesOf } from '@/controls/fieldTypes';
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore, VoxnikTitleService } from '@/shell/services';
import type { EntryInList } from '../EntryInterfaces';
import { followEntry } from '../followEntry';

interface Input extends EntryInList {
  listElements: Element[];
}

/** The current versions of an entry, its list and its fields. A new field appears once its control's code is loaded. */
export function createEntryDetails(scope: Scope, given: Input) {
  const voxnik = VoxnikStore();
  const { listId } = given.listEntry;
  const listEntry$ = new ObservableValue(given.listEntry);
  const list$ = new ObservableValue(given.list);
  const listElements$ = new ObservableValue(given.listElements);
  markEntryAsSeen(scope, given.listEntry);

  // Following an entry begins with loading it. It is followed anew after a field was added, to get that field's value.
  let following: Scope | undefined;
  function followAnew() {
    following?.destroy();
    following = scope.child();
    following.add(followEntry(following, listEntry$.getValue()).onChange(entry => listEntry$.setValue(entry)));
  }
  followAnew();

  const begin = scope.newestOnly();
  async function showFields(fields: Element[]) {
    const isNewest = begin();
    // The person has already been told about a failure. All fields whose code is loaded are shown.
    await loadFacesOf(fields).catch(() => {});
    if (!isNewest()) return;
    const known = new Set(listElements$.getValue().map(field => `${field.uuid} ${field.elementcategory}`));
    if (fields.some(field => !known.has(`${field.uuid} ${field.elementcategory}`))) followAnew();
    listElements$.setValue(fields);
  }
  scope.add(voxnik.elements({ listId }).subscribe(({ elements }) => void showFields(elements)));
  scope.add(voxnik.list({ id: listId }).subscribe(list => list$.setValue(list)));

  const title$ = scope.ComputedObservableValue(
    [listEntry$, list$],
    ({ displayString, id }, list) => getDisplayStringContainer(displayString, id, { list }).displayString,
  );
  const pageTitle = VoxnikTitleService().coverTitle(scope);
  scope.add(ObservableValue.stream([title$, list$], (title, { name }) => pageTitle.setTitle(title, name)));

  return {
    listEntry$: listEntry$.readOnly(),
    list$: list$.readOnly(),
    listElements$: listElements$.readOnly(),
    title$,

    /** Those with a section of their own. */
    shownFields$: scope.ComputedObservableValue([listElements$], fields =>
      sortBy(
        fields.filter(field => !field.isPrimary && !elementCategoryOf(field)?.isStatic),
        ['sortOrder'],
      ),
    ),
  };
}
