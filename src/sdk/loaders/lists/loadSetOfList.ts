import type { ListSetName } from '../../core/engine/createListSets';
import type { HostContext } from '../../core/HostContext';
import type { ItemOf } from '../../core/resources/tables';
import { fromEither, notFound, storeInBackground } from '../fallbacks';

/** All of a list's records of one kind: from its offline copy, else from the server, else as they were last seen. */
export async function loadSetOfList<Name extends ListSetName>(
  host: HostContext,
  name: Name,
  listId: number,
  { isCopyCurrent = false } = {},
): Promise<ItemOf<Name>[]> {
  const table: ListSetName = name;
  const records = host.data[table](listId);
  const shown = () => records.all() as ItemOf<Name>[];
  if (host.isListAvailableOffline(listId)) return shown();

  return fromEither(isCopyCurrent ? 'copy' : 'server', {
    copy: () => (records.isKnown ? shown() : notFound()),
    async server() {
      const { stored } = await host.listSet(table, listId).join();
      storeInBackground(stored);
      return shown();
    },
  });
}
