import { uniqBy } from 'es-toolkit';
import { followListUsers } from '@/access/members/followListUsers';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import { valueOf, type Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { PublicUser } from '@/shared/records/user';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService } from '@/shell/services';
import type { Combination } from './combinations';

export const holdsPersons = (field: Element): boolean => elementCategoryOf(field)?.name === 'Persons';

/**
 * The names of columns and swimlanes. For a field of people they need the list's members. Those whom the user may not
 * load, as a guest or as somebody who was invited to this list alone, get their names from the cards.
 */
export function createNames(scope: Scope, list: List, fields: readonly Element[]) {
  const fieldsOfPersons = fields.filter(holdsPersons);
  const mayAsk = !AuthenticationService().isGuest();
  const members = fieldsOfPersons.length > 0 && mayAsk ? followListUsers(scope, list) : undefined;
  const users$ = members?.users$ ?? new ObservableValue(null);
  const usersOnCards$ = new ObservableValue<readonly PublicUser[]>([]);

  function namesOf(field: Element, ids: Combination): string[] {
    const labels = field.elementData.predefinedCategories;
    if (!holdsPersons(field))
      return ids.map(id => labels?.find(label => label.id === id)?.name ?? t('UNKOWN_CATEGORY'));
    const loaded = users$.getValue();
    if (!loaded && members && !members.error$.getValue()) return [];
    const users = [...(loaded ?? []), ...usersOnCards$.getValue()];
    return ids.map(id => users.find(user => user.id === id)?.displayname ?? t('UNKOWN_USER'));
  }

  return {
    learnFrom(entries: readonly Entry[]): void {
      const found = entries.flatMap(entry =>
        fieldsOfPersons.flatMap(field => valueOf(entry, field, 'persons_sort') ?? []),
      );
      if (found.length > 0) usersOnCards$.setValue(uniqBy([...found, ...usersOnCards$.getValue()], ({ id }) => id));
    },

    members: () => users$.getValue() ?? [],

    memberIdsOf: (field: Element) =>
      scope.ComputedObservableValue([users$], users => (holdsPersons(field) ? (users ?? []).map(({ id }) => id) : [])),

    titleOf: (field: Element, ids: Combination): string =>
      ids.length > 0 ? namesOf(field, ids).join(', ') : t('NO_VALUE_FOR_ELEMENT', { element: field.name }),
  };
}
