import { apps } from '@/shared/constants/apps';
import { filterTermModi } from '@/shared/constants/filters';
import { viewTypes } from '@/shared/constants/viewTypes';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import { users } from '../accounts/users';
import { change } from '../core/change';
import type { Context } from '../core/Context';
import { filters } from '../views/filters';
import { createView } from '../views/viewChanges';
import type { addGeneralSample } from './addGeneralSample';

/** A second view for the team, with a saved filter and smaller cards. */
export function addSampleView(outer: Context, userId: number, { list, fields }: ReturnType<typeof addGeneralSample>) {
  const { Status } = fields;
  const labels = Status.elementData.predefinedCategories!.filter(({ name }) => name === 'Doing' || name === 'Review');
  const builder = makeFilterTreeBuilder({ listElements: [Status] });
  const term = builder.term({
    elementId: Status.id,
    modus: filterTermModi.CONTAINS,
    value: labels.map(({ id }) => id),
  });
  const shared = { name: 'Under way', isPublic: true };
  change(outer, { user: users(outer).get(userId), appType: apps.base.type }, c => {
    const filterTree = builder.filterTree({ terms: [term] });
    const filter = filters(c).insert({ ...shared, listId: list.id, userId, sortOrder: 0, filterTree });
    const settings = { filterId: filter.id, maxNumberOfElementsInBadge: 4 };
    createView({ ...c, list }, { ...shared, type: viewTypes.LIST, settings });
  });
}
