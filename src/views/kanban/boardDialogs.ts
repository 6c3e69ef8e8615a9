import { SelectOrCreateElementDialog } from '@/controls/settings/fieldDialogs';
import { t } from '@/localization/t';
import { elementCategories } from '@/shared/constants/elementCategories';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { TextKey } from '@/shared/texts/TextKey';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import type { BoardSettings, Direction } from './createBoardSettings';

interface Shown {
  list: List;
  settings: BoardSettings;
}

const typesNamed = (...names: ElementCategoryName[]) => elementCategories.filter(({ name }) => names.includes(name));
const groupingTypes = typesNamed('Categories', 'Persons');
const summedTypes = typesNamed('Number', 'Formula');

const withCreation = { createElementTranslateId: 'KANBAN_VIEW.VIEW_SETTINGS.CREATE_ELEMENT' } as const;

export const ChooseColumnsDialog = (
  { list, settings }: Shown,
  dialogTitleTranslateId: TextKey = 'KANBAN_VIEW.VIEW_SETTINGS.CHOOSE_ELEMENT',
) =>
  SelectOrCreateElementDialog({
    ...withCreation,
    list,
    elements: settings.listElements$.getValue(),
    validElementcategories: groupingTypes,
    selectedElementUUID: settings.fieldX().uuid,
    dialogTitleTranslateId,
  });

export const ChooseLanesDialog = ({ list, settings }: Shown) =>
  SelectOrCreateElementDialog({
    ...withCreation,
    list,
    elements: settings.listElements$.getValue().filter(({ uuid }) => uuid !== settings.fieldX().uuid),
    validElementcategories: groupingTypes,
    selectedElementUUID: settings.fieldY()?.uuid,
    dialogTitleTranslateId: 'KANBAN_VIEW.VIEW_SETTINGS.CHOOSE_ELEMENT',
    nullable: true,
    nullableTranslateId: 'KANBAN_VIEW.VIEW_SETTINGS.NONE',
  });

export const ChooseSortingDialog = ({ list, settings }: Shown) =>
  SelectOrCreateElementDialog({
    list,
    elements: settings.listElements$.getValue(),
    validElementcategories: elementCategories,
    selectedElementUUID: settings.sortingListElement()?.uuid,
    dialogTitleTranslateId: 'KANBAN_VIEW.VIEW_SETTINGS.SORT_BY_ELEMENT',
    showCreateElementOption: false,
    nullable: true,
    nullableTranslateId: 'KANBAN_VIEW.VIEW_SETTINGS.SORT_BY_DEFAULT',
  });

export const titleOfDirection = (direction: Direction) => t(`TABLE_VIEW.SORT_DIRECTIONS.${direction}`);

export const ChooseDirectionDialog = ({ settings }: Pick<Shown, 'settings'>) =>
  VoxnikUiSelectDialog<{ direction: Direction }>({
    titleTranslateId: 'KANBAN_VIEW.VIEW_SETTINGS.SORT_DIRECTION',
    options: [{ direction: 'ASC' }, { direction: 'DESC' }],
    key: 'direction',
    initialOption: { direction: settings.sortingDirection() },
    getTitleForOption: ({ direction }) => titleOfDirection(direction),
  });

/** The dialog offers fields only, so the count is presented as one. */
const countOption = () =>
  ({
    uuid: 'count-aggregation-option',
    shortId: 'COUNT',
    name: t('KANBAN_VIEW.VIEW_SETTINGS.COUNT_OPTION'),
    elementcategory: summedTypes[0]!.id,
    elementData: {},
  }) as Element;

/** Chooses what the headers sum up. Resolves with a field, the option for the count, or null for nothing. */
export function KanbanAggregationSelectDialog({ list, settings }: Shown, { nullable }: { nullable: boolean }) {
  const elements = [countOption(), ...settings.listElements$.getValue()];
  return SelectOrCreateElementDialog({
    ...withCreation,
    list,
    elements,
    validElementcategories: summedTypes,
    selectedElementUUID: elements.find(({ shortId }) => shortId === settings.view.settings.aggregateBy)?.uuid,
    dialogTitleTranslateId: 'KANBAN_VIEW.VIEW_SETTINGS.CHOOSE_AGGREGATION',
    nullable,
    nullableTranslateId: 'KANBAN_VIEW.VIEW_SETTINGS.NONE',
  });
}
