import { valueKey, type Entry } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';

/** Adds or removes links in one field of an entry. Each change is sent alone, so that links by others are kept. */
export function changeLinks(entry: Entry, field: { uuid: string }) {
  const voxnik = VoxnikStore();
  const key = valueKey(field, 'references');
  const send = (updateAction: 'append' | 'remove') => (other: { uuid: string }) =>
    voxnik.dispatch(voxnik.entry(entry).update({ [key]: [other.uuid], updateAction }));

  return {
    append: send('append'),
    remove: send('remove'),
    reorder: (order: readonly { uuid: string }[]) =>
      voxnik.dispatch(voxnik.entry(entry).update({ [key]: order.map(({ uuid }) => uuid) }, { from: entry })),
  };
}
