import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import type { Element } from '@/shared/records/element';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';

interface Choice {
  title: string;
  options: readonly Element[];
  initialOption: Element;
}

/** Offers some fields of the list, one of which is chosen already. */
export const chooseField = (choice: Choice) =>
  VoxnikUiSelectDialog<Element>({
    ...choice,
    key: 'uuid',
    displayKey: 'name',
    translateOptions: true,
    getSubTitleForOption: field => field.description ?? undefined,
    getIconClassNamesForOption: getIconClassNamesForListElement,
  });
