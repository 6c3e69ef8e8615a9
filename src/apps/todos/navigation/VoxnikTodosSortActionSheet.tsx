import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { useController, useObservable } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { mayInList } from '@/ui/permissions/mayInList';
import { createSortMenu } from './createSortMenu';

/** The "Sort" button of bar and footer, with its menu. */
export function VoxnikTodosSortActionSheet({ list }: { list: List }) {
  const menu = useController(createSortMenu, useObservable(list));
  const title = t('KANBAN_VIEW.VIEW_SETTINGS.SORT_BY_ELEMENT');

  const rows = () => (
    <VoxnikUiListSection header={voxnikIsOnMobilePhone && title}>
      {menu.choices$.getValue().map(choice => (
        <VoxnikUiListRow
          key={choice.field?.id ?? 'created'}
          icon={choice.field ? getIconClassNamesForListElement(choice.field) : 'vx vx-created'}
          title={choice.field?.name ?? t('ELEMENTCATEGORIES.CREATED_AT')}
          disabled={choice.isDisabled}
          onClick={() => menu.sortBy(choice).catch(reportDialogFailure)}
        />
      ))}
    </VoxnikUiListSection>
  );

  return (
    <VoxnikUiActionSheet title={title} rows={rows}>
      {toggle => (
        <Button icon="vx vx-change-position" disabled={!mayInList(list, 'updateListEntries')} {...toggle}>
          <span class="voxnik-button__label">{t('BUTTONS.SORT')}</span>
        </Button>
      )}
    </VoxnikUiActionSheet>
  );
}
