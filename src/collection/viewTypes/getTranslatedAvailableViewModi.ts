import { t } from '@/localization/t';
import { listViewModi } from '@/shared/constants/viewTypes';
import { getIconClassNamesForViewType } from '@/ui/icons/getIconClassNamesForViewType';

export interface ViewModus {
  type: number;
  defaultName: string;
  iconClassNames: string;
}

const names = Object.keys(listViewModi) as (keyof typeof listViewModi)[];

/** The types of view that a person can choose. */
export const getTranslatedAvailableViewModi = (): ViewModus[] =>
  names.map(name => ({
    type: listViewModi[name],
    defaultName: t(`VIEW_MODI.${name === 'MINDMAP_V2' ? 'MINDMAP' : name}`),
    iconClassNames: getIconClassNamesForViewType(listViewModi[name]),
  }));
