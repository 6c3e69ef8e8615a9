import { liveLabels } from '@/shared/fields/liveLabels';
import type { Category, Element } from '@/shared/records/element';
import { valueOf } from '@/shared/records/entry';
import { appConfig } from '@/shell/appConfig';
import type { EntryInList } from '../EntryInterfaces';

/** The label that gives a card its colour, if the list shows its entries in colour. */
export function tintingLabelOf(
  { list, listEntry }: EntryInList,
  listElements: readonly Element[],
): Category | undefined {
  const settings = list.settings?.colorfulEntries as { categoriesElementUuid?: string } | null | undefined;
  if (!settings || !appConfig.get('supportsListAddon.colorfulEntries')) return undefined;
  const field = listElements.find(({ uuid }) => uuid === settings.categoriesElementUuid);
  const firstId = field && valueOf(listEntry, field, 'categories')?.[0];
  return liveLabels(field).find(label => label.id === firstId);
}
