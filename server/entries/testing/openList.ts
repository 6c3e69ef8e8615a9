/*
 * Gives tests a handle on one to-do list, whose methods send requests as the given person.
 * `openList` creates or takes the list, loads its fields once and works out from them the keys and
 * values that tests write, such as `titleKey`, `open` and `done`. The returned methods share that
 * list, its `params` and this first load of the fields.
 */
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { getTaskData } from '@/shared/entries/getTaskData';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import { type EntryValues, type SavedEntry, valueKey } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { EntryMove } from '@/shared/requests/entryRequests';
import type { ElementChanges } from '@/shared/requests/listRequests';
import type { TestPerson } from '../../testing/startTestServer';

type Named = Pick<SavedEntry, 'uuid'>;

/**
 * Taken from what `openList` returns, so a method added there shows up here by itself.
 */
export type OpenList = Awaited<ReturnType<typeof openList>>;

/** A to-do list as one person works in it, through the server's own requests. A name makes a new one. */
export async function openList(person: TestPerson, which: List | string = person.inbox) {
  const list = typeof which === 'string' ? await person.createList(which) : which;
  const params = { listAllId: list.id };
  const at = (entry: Named) => ({ ...params, entryAllId: entry.uuid });
  const fields = () => person.call('GET lists/:listAllId/elements', { params });
  const listElements = await fields();
  // Searches the fields as loaded at the start. One added later through `addField` is found only
  // by calling `fields` again.
  const tagged = (tag: string) => listElements.find(field => field.resourceTags.some(each => each.tag === tag))!;
  const { listElementKey, todo, done } = getTaskData({ list, listElements })!;
  const titleKey = valueKey(tagged('title'), 'text');
  const entries = (body = {}) =>
    person.call('POST lists/:listAllId/entries/filter', {
      params,
      body: { orderBy: { column: 'sortOrder' }, ...body },
    });

  // `open` and `done` are ready to be spread into the values of `add` or `update`.
  return {
    list,
    params,
    at,
    atField: (field: Element) => ({ ...params, elementAllId: field.id }),
    fields,
    tagged,
    titleKey,
    open: { [listElementKey]: [todo!.id] },
    done: { [listElementKey]: [done!.id] },
    entries,
    titles: async (body = {}) => (await entries(body)).map(entry => entry.displayString),
    get: (entry: Named) => person.call('GET lists/:listAllId/entries/:entryAllId', { params: at(entry) }),
    // `values` is spread last, so a test can replace the title or the place as well.
    add: (title: string, values: EntryValues = {}) =>
      person.call('POST lists/:listAllId/entries', {
        params,
        body: { [titleKey]: title, sortOrder: 'highest', ...values },
      }),
    update: (entry: Named, body: EntryValues) =>
      person.call('PUT lists/:listAllId/entries/:entryAllId', { params: at(entry), body }),
    trash: (entry: Named, body = {}) =>
      person.call('DELETE lists/:listAllId/entries/:entryAllId', { params: at(entry), body }),
    restore: (entry: Named) => person.call('PUT lists/:listAllId/entries/:entryAllId/restore', { params: at(entry) }),
    erase: (entry: Named) =>
      person.call('DELETE lists/:listAllId/deprecated-entries/:entryAllId', { params: at(entry) }),
    // Only one uuid is sent, so the first entry of the answer is the moved one. `this` list is the
    // source, `target` may be another `OpenList`.
    async move(entry: Named, target: { list: List }, body: EntryMove = {}) {
      const [moved] = await person.call('PUT lists/:listAllId/moveToList/:targetListAllId', {
        params: { ...params, targetListAllId: target.list.id },
        body: { listEntryUuids: [entry.uuid], ...body },
      });
      return moved!;
    },
    // The route takes an array of fields. `settings` comes last and can override the category and
    // the name.
    async addField(type: ElementCategoryName, name: string, settings: ElementChanges = {}) {
      const body = [{ elementcategory: elementCategoryIds[type], name, ...settings }];
      return (await person.call('POST lists/:listAllId/elements', { params, body }))[0]!;
    },
  };
}
