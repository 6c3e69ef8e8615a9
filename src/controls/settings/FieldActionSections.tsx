/*
 * Draws the rows of actions for a saved field, with deletion in a section of its own. A row is
 * left out if the person's rights or the field's type rule it out, and is shown disabled if only a
 * particular reason stands against it. Each action runs as soon as it is clicked and does not wait
 * for the edits in the dialog to be saved. Two of them also end the dialog: setting a reminder
 * submits it, deleting the field cancels it.
 */
import { ReminderTemplateModal } from '@/activity/reminders/ReminderTemplateModal';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { reasonNotToBePrimary, reasonNotToDelete } from '@/shared/fields/fieldRules';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { TextKey } from '@/shared/texts/TextKey';
import { BulkOperationService, CollectionService, ReminderTemplateService } from '@/shell/services';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow, type VoxnikUiListRowProps } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { MenuRow } from '@/ui/menus/MenuRow';
import { hasMenuRow } from '@/ui/menus/menuRows';
import { mayInList } from '@/ui/permissions/mayInList';
import { facesOf } from '../fieldTypes';
import { deleteField, duplicateField, makePrimary } from './fieldActions';

interface ActionProps extends VoxnikUiListRowProps {
  /** Why the action is not possible. */
  reason?: TextKey;
  run(): Promise<unknown>;
}

/**
 * A `reason` both explains and disables the row. `disabled` can also be passed alone, as the
 * reminder row does, and then no explanation appears. The click handler tests it again, so a
 * disabled row never starts its action, and a failed action is reported.
 */
const Action = ({ reason, run, disabled = !!reason, ...row }: ActionProps) => (
  <VoxnikUiListRow
    {...row}
    multiline
    subTitle={reason && t(reason)}
    disabled={disabled}
    onClick={() => void (disabled || run().catch(reportDialogFailure))}
  />
);

/** The open list's filter is used only if the field belongs to that list. */
function changeInBulk(list: List, field: Element) {
  // If no list is open, the comparison fails and the filter is null, just as for a field of
  // another list.
  const open = CollectionService();
  const filter = open.getList()?.id === list.id ? open.getFilter() : null;
  return BulkOperationService().openModalAndSetValues({ list, filter, selectedListElementInDialog: field });
}

interface Props {
  list: List;
  /**
   * The settings dialog passes the stored version, not the edited copy, so the actions start from
   * saved values.
   */
  field: Element;
  dialog: DialogHandle<Element>;
}

/** What can be done with a saved field, at the end of its settings. */
export function FieldActionSections({ list, field, dialog }: Props) {
  const { name: type, canSet, isStatic } = elementCategoryOf(field)!;
  const context = { list, listElement: field };
  // Conditions that fail leave false in the array, which `filter(Boolean)` removes. Bulk editing
  // has three outcomes: a category that cannot be set gets a disabled row with the reason, one
  // with a `setValue` face gets a working row, and a settable one without that face gets none. The
  // reminder row is disabled once the field has a template.
  const actions = [
    (!canSet || facesOf(field).setValue) && mayInList(list, 'updateListEntries') && (
      <Action
        key="bulk"
        icon="vx vx-edit"
        title={t('DETAILS_VIEW.ELEMENT_ACTIONS.BULK_ACTION')}
        reason={canSet ? undefined : 'DETAILS_VIEW.VALUES_OF_STATIC_FIELDS_CANNOT_BE_CHANGED'}
        run={() => changeInBulk(list, field)}
      />
    ),
    !isStatic && mayInList(list, 'createListElements') && (
      <Action
        key="duplicate"
        icon="vx vx-copy"
        title={t('DETAILS_VIEW.ELEMENT_ACTIONS.DUPLICATE')}
        run={() => duplicateField(field)}
      />
    ),
    type === 'Textfield' && mayInList(list, 'updateListElements') && (
      <Action
        key="primary"
        icon="vx vx-text"
        title={t('DETAILS_VIEW.ELEMENT_ACTIONS.SET_AS_PRIMARY')}
        reason={reasonNotToBePrimary(field)}
        run={() => makePrimary(field)}
      />
    ),
    hasMenuRow('kanbanGrouping', context) && <MenuRow key="kanban" name="kanbanGrouping" context={context} />,
    type === 'Date' && mayInList(list, 'getListEntries') && (
      <Action
        key="reminder"
        icon="vx vx-notifications-o"
        title={t('DETAILS_VIEW.ELEMENT_ACTIONS.SET_REMINDER_TEMPLATE')}
        disabled={!!ReminderTemplateService().getReminderTemplate({ listId: list.id, elementId: field.id })}
        run={() =>
          ReminderTemplateModal({ listElement: field })
            .open()
            .then(() => dialog.submit('submitButtonClicked'))
        }
      />
    ),
  ].filter(Boolean);

  // The heading is dropped together with its section if no action is left. Deleting depends on a
  // different right, so its section can appear alone. The dialog is cancelled only after
  // `deleteField` has resolved; if that fails, the error is reported and the dialog is not
  // cancelled.
  return (
    <>
      {actions.length > 0 && (
        <VoxnikUiListSection header={t('DETAILS_VIEW.ACTIONS.HEADING')}>{actions}</VoxnikUiListSection>
      )}
      {mayInList(list, 'deprecateListElements') && (
        <VoxnikUiListSection>
          <Action
            kind="destructive-action"
            icon="vx vx-delete"
            title={t('DETAILS_VIEW.ELEMENT_ACTIONS.DEPRECATE')}
            reason={reasonNotToDelete(list, field)}
            run={() => deleteField(list, field).then(() => dialog.cancel())}
          />
        </VoxnikUiListSection>
      )}
    </>
  );
}
