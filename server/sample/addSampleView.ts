import { omit } from 'es-toolkit';
import { apps } from '@/shared/constants/apps';
import { filterTermModi } from '@/shared/constants/filters';
import { viewTypes } from '@/shared/constants/viewTypes';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import { users } from '../accounts/users';
import { change } from '../core/change';
import type { Context } from '../core/Context';
import { schemaOf } from '../fields/schemaOf';
import { filters } from '../views/filters';
import { createView } from '../views/viewChanges';
import type { addGeneralSample } from './addGeneralSample';

/** Further views for the team: a list with a saved filter and smaller cards, a board, and a table of some fields. */
export function addSampleView(outer: Context, userId: number, { list, fields }: ReturnType<typeof addGeneralSample>) {
  const { Status, Owner, Due, Hours, Cost, Paid } = fields;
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
    const board = { sortByX: Status.shortId, sortByY: Owner.shortId, aggregateBy: Cost.shortId };
    createView({ ...c, list }, { name: 'Board', isPublic: true, type: viewTypes.KANBAN, settings: board });
    const hidden = omit(fields, ['Status', 'Owner', 'Due', 'Hours', 'Cost', 'Paid', 'Link', 'Files', 'Page']);
    const columns = Object.fromEntries(Object.values(hidden).map(({ uuid }) => [uuid, { isHidden: true }]));
    const title = schemaOf(c, list.id).elements.find(({ isPrimary }) => isPrimary)!;
    const widths = {
      [title.uuid]: { width: '240px' },
      [Hours.uuid]: { width: '100px' },
      [Paid.uuid]: { width: '80px' },
    };
    const table = { sortBy: Due.shortId, sortDirection: 'asc', ...columns, ...widths };
    createView({ ...c, list }, { name: 'Table', isPublic: true, type: viewTypes.TABLE, settings: table });
  });
}
