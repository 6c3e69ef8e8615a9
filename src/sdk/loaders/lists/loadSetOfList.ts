import type { HostContext } from '../../core/HostContext';
import type { WritableCollection } from '../../core/resources/Data';
import type { ItemOf } from '../../core/resources/tables';
import { asWholeAnswer, fromEither, notFound, storeInBackground } from '../fallbacks';

type SetName = 'elements' | 'views' | 'filters' | 'recurrenceRules';

/** All of a list's records of one kind: from its offline copy, else from the server, else as they were last seen. */
export async function loadSetOfList<Name extends SetName>(
  host: HostContext,
  set: { table: Name; listId: number; isCopyCurrent?: boolean },
  ask: (input: { params: { listAllId: number } }) => Promise<ItemOf<Name>[]>,
): Promise<ItemOf<Name>[]> {
  const { listId, isCopyCurrent } = set;
  const table: SetName = set.table;
  const records = host.data[table](listId);
  const shown = () => records.all() as ItemOf<Name>[];
  if (host.isListAvailableOffline(listId)) return shown();

  const takeIn = (answer: ItemOf<Name>[]) =>
    host.write(draft => (draft[table](listId) as WritableCollection<unknown>).replace(answer), asWholeAnswer(records));
  return fromEither(isCopyCurrent ? 'copy' : 'server', {
    copy: () => (records.isKnown ? shown() : notFound()),
    async server() {
      await host.refresh(
        [host.serverData[table](listId)],
        () => ask({ params: { listAllId: listId } }),
        async answer => storeInBackground(takeIn(answer)),
      );
      return shown();
    },
  });
}
