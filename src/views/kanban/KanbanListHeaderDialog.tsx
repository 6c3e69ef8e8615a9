import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { textLimits } from '@/shared/text/textLimits';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { mayChangeInBulk } from '@/ui/permissions/mayChangeInBulk';
import { mayInList } from '@/ui/permissions/mayInList';
import { createHeaderMenu, type HeaderMenuInput } from './createHeaderMenu';

export type AddPosition = 'top' | 'bottom';

interface Params extends HeaderMenuInput {
  openAddItemControl(position: AddPosition): void;
}

function Menu({ dialog, openAddItemControl, ...input }: Params & { dialog: DialogHandle }) {
  const menu = useController(createHeaderMenu, input);
  const list = menu.list();
  const isEmpty = menu.isEmpty();
  const names = { entry: entryNameOf({ list }), entries: entryNameOf({ list, plural: true }) };
  const nameLabel = t('KANBAN_VIEW.KANBAN_LIST_NAME');
  const isUnchanged = menu.inputModel.getValue() === menu.joinedName();

  /** Closes the menu, then acts. */
  const act = (run: () => unknown, disabled = false) => ({
    disabled,
    onClick: () => void (disabled || dialog.submit().then(run).catch(reportDialogFailure)),
  });
  const moveTitle = t('KANBAN_VIEW.KANBAN_ACTIONS.MOVE_ENTRIES_TO_KANBAN_LIST', names);
  const chooseTarget = () =>
    VoxnikUiSelectDialog({
      title: moveTitle,
      options: menu.targets(),
      key: 'id',
      displayKey: 'name',
      getIconClassNamesForOption: () => getIconClassNamesForListElement(menu.field()),
    });

  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection header={nameLabel}>
          {menu.canBeRenamed() ? (
            <VoxnikUiListRow
              tag="label"
              title={
                <VoxnikUiInput
                  class="voxnik-field"
                  aria-label={nameLabel}
                  placeholder={nameLabel}
                  maxLength={textLimits.name}
                  model={menu.inputModel}
                  onEnter={() => {
                    void menu.renameKanbanList();
                    // Naming the column without a value moves its entries to the new label's column, and removes the
                    // column of this menu.
                    if (!isUnchanged && menu.ids.length === 0) void dialog.submit();
                  }}
                  onBlur={() => void menu.renameKanbanList()}
                  // Esc takes back an edit of the name. When there is none, it closes the menu.
                  onEsc={isUnchanged ? undefined : menu.resetName}
                />
              }
            />
          ) : (
            <VoxnikUiListRow title={menu.joinedName()} />
          )}
        </VoxnikUiListSection>
        <VoxnikUiListSection>
          {mayInList(list, 'createListEntries') && (
            <>
              <VoxnikUiListRow
                icon="vx vx-add"
                title={t('KANBAN_VIEW.KANBAN_ACTIONS.ADD_ENTRY_TOP', names)}
                {...act(() => openAddItemControl('top'))}
              />
              <VoxnikUiListRow
                icon="vx vx-add"
                title={t('KANBAN_VIEW.KANBAN_ACTIONS.ADD_ENTRY_BOTTOM', names)}
                {...act(() => openAddItemControl('bottom'))}
              />
            </>
          )}
          {mayInList(list, 'updateListEntries') && (
            <DialogToggle
              containerKey={dialog.containerKey}
              disabled={isEmpty}
              open={chooseTarget}
              onResult={target => target && dialog.submit().then(() => menu.moveEntriesToList(target.identifiers))}
            >
              {toggle => (
                <VoxnikUiListRow {...toggle} icon="vx vx-move" title={moveTitle} disabled={isEmpty} disclosure />
              )}
            </DialogToggle>
          )}
          {mayChangeInBulk(list) && (
            <VoxnikUiListRow
              icon="vx vx-bulk"
              title={t('KANBAN_VIEW.KANBAN_ACTIONS.BULK_ACTION')}
              {...act(menu.openBulkActionDialog, isEmpty)}
            />
          )}
        </VoxnikUiListSection>
        <VoxnikUiListSection>
          {mayInList(list, 'deprecateListEntries') && (
            <VoxnikUiListRow
              kind="destructive-action"
              icon="vx vx-archive"
              title={t('KANBAN_VIEW.KANBAN_ACTIONS.DEPRECATE_ENTRIES_OF_KANBAN_LIST', names)}
              {...act(menu.deprecateEntriesOfKanbanList, isEmpty)}
            />
          )}
          {menu.ids.length > 0 && mayInList(list, 'updateListEntries', 'updateListElements') && (
            <VoxnikUiListRow
              kind="destructive-action"
              icon="vx vx-delete"
              title={t('KANBAN_VIEW.KANBAN_ACTIONS.DELETE_KANBAN_LIST')}
              {...act(menu.deleteKanbanList, !menu.canListBeDeleted())}
            />
          )}
          {menu.ids.length === 0 && (
            <VoxnikUiListRow
              icon="vx vx-hide"
              title={t('KANBAN_VIEW.KANBAN_ACTIONS.HIDE_KANBAN_LIST')}
              {...act(menu.hideKanbanList, !isEmpty)}
            />
          )}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** The menu under the name of a column or swimlane. */
export const KanbanListHeaderDialog = (params: Params) =>
  createDialog({ title: t('KANBAN_VIEW.KANBAN_LIST'), body: ({ dialog }) => <Menu dialog={dialog} {...params} /> });
