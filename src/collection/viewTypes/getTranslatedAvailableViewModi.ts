import { t } from '@/localization/t';
import { listViewModi } from '@/shared/constants/viewTypes';
import { getIconClassNamesForViewType } from '@/ui/icons/getIconClassNamesForViewType';
import { viewTypeTable } from './viewTypeTable';

export interface ViewModus {
  type: number;
  defaultName: string;
  iconClassNames: string;
}

const names = Object.keys(listViewModi) as (keyof typeof listViewModi)[];

/** The types of view that a person can choose: those that have a screen of their own. */
export const getTranslatedAvailableViewModi = (): ViewModus[] =>
  names
    .filter(name => viewTypeTable[name].load)
    .map(name => ({
      type: listViewModi[name],
      defaultName: t(`VIEW_MODI.${name === 'MINDMAP_V2' ? 'MINDMAP' : name}`),
      iconClassNames: getIconClassNamesForViewType(listViewModi[name]),
    }));
