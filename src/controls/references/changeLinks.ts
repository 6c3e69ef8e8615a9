import { valueKey, type Entry } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';

/** Changes what an entry links to in one field. Each change names only itself, so what others have linked stays. */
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
