import type { CardAction } from '@/controls/references/CardAction';
import { archiveEntry } from '@/entries/archiveEntry';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { mayInList } from '@/ui/permissions/mayInList';
import type { HierarchyView } from './createHierarchyView';

interface Actions {
  /** Shown in the card's menu. */
  menu: CardAction[];
  /** Buttons at the left of the row, which a swipe to the right uncovers. Those in `right` appear the other way round. */
  left: CardAction[];
  right: CardAction[];
}

/** What can be done with a row of the outline, or with a card in the panel. */
export function hierarchyActionsOf({ list$, moves }: HierarchyView, entry: Entry, isConnected: boolean): Actions {
  const list = list$.getValue();
  if (!mayInList(list, 'updateListEntries')) return { menu: [], left: [], right: [] };
  const archive: CardAction = {
    icon: 'vx vx-archive',
    label: t('ENTRY_ACTIONS.DEPRECATE_ENTRY'),
    kind: 'destructive-action',
    run: () => archiveEntry(entry),
  };
  const archiving = mayInList(list, 'deprecateListEntries') ? [archive] : [];
  if (!isConnected) {
    const connect = { icon: 'vx vx-connected', label: t('BUTTONS.CONNECT'), run: () => moves.connectListEntry(entry) };
    return { menu: [connect], left: [connect], right: archiving };
  }
  const disconnect = { label: t('BUTTONS.DISCONNECT'), run: () => moves.disconnectListEntry(entry) };
  return {
    menu: [{ icon: 'vx vx-unconnected-items4', ...disconnect }],
    left: [
      {
        icon: 'vx vx-scroll-left',
        label: t('CONTROLS.SUBENTRIES.OUTDENT'),
        run: () => moves.changeDepthOfListEntry(entry, -1),
      },
      {
        icon: 'vx vx-scroll-right',
        label: t('CONTROLS.SUBENTRIES.INDENT'),
        run: () => moves.changeDepthOfListEntry(entry, 1),
      },
    ],
    right: [...archiving, { icon: 'vx vx-close', ...disconnect }],
  };
}
