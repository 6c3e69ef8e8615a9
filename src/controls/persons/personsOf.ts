import type { Element } from '@/shared/records/element';
import { valueKey, valueOf, type Entry } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';

/**
 * The people in one field of an entry. If the field now allows only one, the first is shown. The others stay stored
 * until the value is changed.
 */
export function personsOf(listEntry: Entry, listElement: Element) {
  const takesOne = listElement.elementData.multiple === false;
  const shownOf = <Item>(all: Item[] | null | undefined) => all?.slice(0, takesOne ? 1 : undefined) ?? [];
  const ids = shownOf(valueOf(listEntry, listElement, 'persons'));

  async function save(newIds: number[]) {
    const values = { [valueKey(listElement, 'persons')]: newIds };
    await VoxnikStore().dispatch(VoxnikStore().entry(listEntry).update(values, { from: listEntry }));
  }

  return {
    ids,
    users: shownOf(valueOf(listEntry, listElement, 'persons_sort')),
    async add({ id }: { id: number }) {
      if (!ids.includes(id)) await save(takesOne ? [id] : [...ids, id]);
    },
    remove: (user: { id: number }) => save(ids.filter(id => id !== user.id)),
  };
}
