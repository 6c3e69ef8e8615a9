import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { filterTermModi } from '@/shared/constants/filters';
import { viewTypes } from '@/shared/constants/viewTypes';
import { taskTagsOf } from '@/shared/entries/taskTagsOf';
import type { Element } from '@/shared/records/element';
import { type Entry, valueKey, valueOf } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import type { TestPerson } from '../../server/testing/startTestServer';

export type ScreenName = 'table' | 'gantt' | 'board' | 'list';
export type Shop = Awaited<ReturnType<typeof createShop>>;

const { Number: Price, Checkbox, Categories, Subentries, Date: When, Dependencies } = elementCategoryIds;

export const wares = ['milk', 'bread', 'eggs', 'rice', 'tea', 'salt', 'soap'];

/** A list of two people with one view, in which changes move entries or hide them. */
export async function createShop(screen: ScreenName, ann: TestPerson, bob: TestPerson) {
  const list = await ann.createList('Shop');
  await ann.share(list, bob);
  const at = { params: { listAllId: list.id } };
  const predefinedCategories = ['To do', 'Done'].map(name => ({ name }));
  const [stage, price, paid, outline] = (await ann.call('POST lists/:listAllId/elements', {
    ...at,
    body: [
      { name: 'Stage', elementcategory: Categories, elementData: { predefinedCategories, multiple: false } },
      { name: 'Price', elementcategory: Price },
      { name: 'Paid', elementcategory: Checkbox },
      { name: 'Outline', elementcategory: Subentries },
      { name: 'When', elementcategory: When },
      { name: 'After', elementcategory: Dependencies },
    ],
  })) as [Element, Element, Element, Element];
  const fields = await ann.call('GET lists/:listAllId/elements', at);
  const title = fields.find(field => field.isPrimary)!;
  const [todo, done] = stage.elementData.predefinedCategories!;
  await ann.call('POST users/me/resource-tags', { body: { resourceTags: taskTagsOf(stage, todo!, done!) } });

  const columns = (...shown: Element[]) =>
    Object.fromEntries(fields.map(({ id, uuid }) => [uuid, { isHidden: !shown.some(field => field.id === id) }]));
  const withoutX = { elementId: title.id, modus: filterTermModi.CONTAINS, negated: true, text: 'x' };
  const cheap = { elementId: price.id, modus: filterTermModi.LESS_OR_EQUAL, numberTo: 500 };
  const orderBy = [{ elementId: title.id, direction: 'asc' }];
  const views = {
    table: [viewTypes.TABLE, [cheap, { elementId: paid.id, checked: 'notSelected' }], columns(title, price, paid)],
    gantt: [viewTypes.GANTT, [withoutX], { ...columns(title, price), orderBy }],
    board: [viewTypes.KANBAN, [withoutX], { sortByX: stage.shortId, orderBy }],
    list: [viewTypes.LIST, [withoutX], {}],
  } as const;
  const [type, TERMS, settings] = views[screen];
  const filterBody = { name: 'Some', filterTree: { AND: { TERMS: [...TERMS] } } };
  const { id: filterId } = await ann.call('POST users/me/lists/:listAllId/filters', { ...at, body: filterBody });
  const viewBody = { name: 'Some', type, settings: { filterId, ...settings } };
  const { shortId } = await ann.call('POST users/me/lists/:listAllId/views', { ...at, body: viewBody });

  const keys = {
    title: valueKey(title, 'text'),
    price: valueKey(price, 'number'),
    paid: valueKey(paid, 'checked'),
    stage: valueKey(stage, 'categories'),
  };
  const entry = (name: string, cost: number) => ({
    uuid: newUuid(),
    sortOrder: 'highest',
    [keys.title]: name,
    [keys.price]: cost,
    [keys.stage]: [todo!.id],
    [valueKey(outline, 'connected')]: true,
  });
  for (const [index, name] of wares.entries())
    await ann.call('POST lists/:listAllId/entries', { ...at, body: entry(name, index + 1) });

  return {
    screen,
    at,
    path: `/c/${list.shortId}?v=${shortId}`,
    keys,
    fields: { title: title.uuid, price: price.uuid },
    done: done!.id,
    entry,
    isDone: (of: Entry) => !!valueOf(of, stage, 'categories')?.includes(done!.id),
    /** Whether a title consists of nothing but names. */
    isWhole: (text: string) => new RegExp(`^(${wares.join('|')}|[ab]\\d+[xz]|[ /])*$`).test(text),
    /** Whether the first person has typed something there. */
    isTitled: (text: string) => /a\d+[xz]/.test(text),
    isPriced: (text: string) => /\b[17]\d\d\.00/.test(text),
  };
}
