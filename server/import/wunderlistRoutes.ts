import { groupBy } from 'es-toolkit';
import { heldAddress } from '../accounts/addresses';
import { t } from '../core/speech';
import { slowRoute } from '../http/route';
import { homeFolder } from '../lists/homeFolder';
import { listAsSeenBy } from '../lists/listAsSeenBy';
import { buildImportedFolders } from './buildImportedFolders';
import { asImporter, buildImportedLists, type Importer } from './buildImportedList';
import { importedTaskFields, importMapping, tagsIn } from './importedTaskFields';
import { readWunderlist } from './readWunderlist';

const shape = { wunderlistData: { type: 'array', customCheck: (lists: unknown[]) => lists.length <= 1000 } } as const;

function ordersFor(c: Importer, { wunderlistData }: { wunderlistData: readonly unknown[] }) {
  const mapping = importMapping(c.appType, 'wunderlist');
  const fields = importedTaskFields(mapping);
  const personAt = (address: string) => heldAddress(c, address)?.userId;
  const lists = readWunderlist(wunderlistData, { timezone: c.user.timezone, personAt });
  return { mapping, orders: lists.map(list => ({ ...list, tags: tagsIn(mapping.list), fields })) };
}

export const wunderlistRoutes = [
  slowRoute('POST workspaces/:workspaceAllId/lists/import/wunderlist', async c => {
    const { orders } = ordersFor(c, c.body(shape));
    const made = await buildImportedLists(
      c,
      orders.map(order => ({ ...order, workspaceId: c.workspace.id })),
    );
    return made.map(list => listAsSeenBy(c, c.user.id, list));
  }),

  slowRoute('POST workspaces/import/wunderlist', c => {
    const { mapping, orders } = ordersFor(c, c.body(shape));
    const tags = tagsIn(mapping.folder);
    const inFolders = Object.values(groupBy(orders, ({ folder }) => folder?.id ?? ''));
    const folders = inFolders.flatMap(lists => {
      const [{ folder }] = lists as [(typeof lists)[0]];
      return folder ? [{ name: folder.name, tags, lists }] : [];
    });
    const loose = orders.filter(({ folder }) => !folder);
    // An app without a default folder gets one for them.
    if (loose.length && !mapping.defaultFolder)
      return buildImportedFolders(c, [{ name: t('WUNDERLIST_IMPORT.DEFAULT_FOLDER'), tags, lists: loose }, ...folders]);
    const { id: workspaceId } = asImporter(c, inner => homeFolder(inner, c.user.id));
    return buildImportedFolders(
      c,
      folders,
      loose.map(list => ({ ...list, workspaceId })),
    );
  }),
];
