import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import type { Element } from '@/shared/records/element';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';

interface Choice {
  title: string;
  options: readonly Element[];
  initialOption: Element;
}

/** Lets the person choose one of several fields. */
export const chooseField = (choice: Choice) =>
  VoxnikUiSelectDialog<Element>({
    ...choice,
    key: 'uuid',
    displayKey: 'name',
    translateOptions: true,
    getSubTitleForOption: field => field.description ?? undefined,
    getIconClassNamesForOption: getIconClassNamesForListElement,
  });
