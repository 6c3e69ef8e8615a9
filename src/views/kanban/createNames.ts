import { followListUsers } from '@/access/members/followListUsers';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import type { Combination } from './combinations';

export const holdsPersons = (field: Element): boolean => elementCategoryOf(field)?.name === 'Persons';

/** What the columns and swimlanes are called. People are asked for only where a field holds some. */
export function createNames(scope: Scope, list: List, fields: readonly Element[]) {
  const users$ = fields.some(holdsPersons) ? followListUsers(scope, list).users$ : new ObservableValue([]);

  function namesOf(field: Element, ids: Combination): string[] {
    const labels = field.elementData.predefinedCategories;
    if (!holdsPersons(field))
      return ids.map(id => labels?.find(label => label.id === id)?.name ?? t('UNKOWN_CATEGORY'));
    const users = users$.getValue();
    return users ? ids.map(id => users.find(user => user.id === id)?.displayname ?? t('UNKOWN_USER')) : [];
  }

  return {
    members: () => users$.getValue() ?? [],

    memberIdsOf: (field: Element) =>
      scope.ComputedObservableValue([users$], users => (holdsPersons(field) ? (users ?? []).map(({ id }) => id) : [])),

    titleOf: (field: Element, ids: Combination): string =>
      ids.length > 0 ? namesOf(field, ids).join(', ') : t('NO_VALUE_FOR_ELEMENT', { element: field.name }),
  };
}
