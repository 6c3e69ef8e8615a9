/*
 * Builds the menu of a column header: renaming the field, running actions on it and editing the
 * filter terms that concern it. The params are a snapshot from the opening, so FieldMenu follows
 * the list's fields and passes the current record to the name input and the actions. Filter edits
 * go through createElementFilter straight into the open list's filter, whereas an action first
 * closes the menu and then runs. Rights and the field's type decide which rows exist, and a reason
 * turns an existing row off.
 */
import { ReminderTemplateModal } from '@/activity/reminders/ReminderTemplateModal';
import { loadFacesOf } from '@/controls/fieldTypes';
import { VoxnikFilterTerms } from '@/controls/filter/VoxnikFilterTerms';
import { deleteField, makePrimary } from '@/controls/settings/fieldActions';
import { ElementSettingsDialog } from '@/controls/settings/fieldDialogs';
import { followFields } from '@/lists/elements/followFields';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { reasonNotToDelete } from '@/shared/fields/fieldRules';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { textLimits } from '@/shared/text/textLimits';
import type { TextKey } from '@/shared/texts/TextKey';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { BulkOperationService, ReminderTemplateService, VoxnikStore } from '@/shell/services';
import { useController, useObservable } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDialog } from '@/ui/dialogs/useDialog';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow, type VoxnikUiListRowProps } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { hasMenuRow } from '@/ui/menus/menuRows';
import { mayInList } from '@/ui/permissions/mayInList';
import { groupKanbanBy } from '../groupKanbanBy';
import { saveIfAllowed } from '../viewModel/saveIfAllowed';
import type { ViewModel } from '../viewModel/ViewModel';
import { createElementFilter } from './createElementFilter';

interface Params {
  list: List;
  view: ViewModel;
  listElement: Element;
  /**
   * The fields as loaded when the menu opens. followFields starts from them.
   */
  listElements: readonly Element[];
  /** The filter of the view. Called when a bulk action begins, since the menu itself may have changed the filter. */
  getFilterTree(): FilterTree | null;
}

/** Takes over another name from elsewhere, unless somebody is typing one. */
function createTypedName(scope: Scope, name$: ReadOnlyObservableValue<string>) {
  const typed$ = new ObservableValue(name$.getValue());
  // An input that still equals the former name counts as untouched. If the name changes from
  // "Parts" to "Pieces", an input with "Parts" follows, but one with "Step" keeps its text.
  scope.add(name$.onChange((name, before) => typed$.getValue() === before && typed$.setValue(name)));
  return typed$;
}

function NameSection({ field }: { field: Element }) {
  const typed$ = useController(createTypedName, useObservable(field.name));
  const resetName = () => typed$.setValue(field.name);
  // Runs on Enter and on blur, so it must do no harm when nothing was edited.
  function renameElement(typed: string) {
    const name = typed.trim();
    // A blank or unchanged name is not sent. Resetting also removes stray spaces, so "Parts "
    // shows as "Parts" again.
    if (!name || name === field.name) return resetName();
    dispatchAndExplain(VoxnikStore().element(field).update({ name })).catch(reportDialogFailure);
  }
  const input = (
    <VoxnikUiInput
      aria-label={t('ELEMENT_SETTINGS.NAME')}
      placeholder={t('ELEMENT_SETTINGS.NAME_PLACEHOLDER')}
      maxLength={textLimits.name}
      model={typed$}
      onEnter={renameElement}
      onBlur={renameElement}
      // Esc takes back an edit of the name. When there is none, it closes the menu.
      onEsc={typed$.getValue() === field.name ? undefined : resetName}
    />
  );
  return (
    <VoxnikUiListSection header={t('ELEMENT_SETTINGS.NAME')}>
      <VoxnikUiListRow tag="label" title={input} />
    </VoxnikUiListSection>
  );
}

interface ActionProps extends VoxnikUiListRowProps {
  /** Why the action is not possible. */
  reason?: TextKey | false;
  /**
   * Has to return a promise, so that a failure after the menu has closed still reaches
   * reportDialogFailure.
   */
  run(): Promise<unknown>;
}

/** Closes the menu, then acts. */
function Action({ reason, run, tooltip, ...row }: ActionProps) {
  // The assertion holds only inside a dialog, so an Action cannot be rendered elsewhere.
  const dialog = useDialog()!;
  // A reason does three things: it disables the row, replaces its usual tooltip and makes a click
  // do nothing. Without one, run starts once submit has resolved, and if submit rejects, run is
  // skipped and the failure is reported.
  return (
    <VoxnikUiListRow
      {...row}
      disabled={!!reason}
      tooltip={reason ? t(reason) : tooltip}
      onClick={() => void (reason || dialog.submit().then(run).catch(reportDialogFailure))}
    />
  );
}

function FieldMenu({ list, view, getFilterTree, ...given }: Params) {
  const elements = useController(followFields, { listId: list.id, loaded: given.listElements }).getValue();
  const elementFilter = useController(createElementFilter, given.listElement);
  // Looked up by uuid, because a changed field may arrive as a new object. If the field is no
  // longer among the elements, the one from the opening keeps the menu rendered.
  const field = elements.find(({ uuid }) => uuid === given.listElement.uuid) ?? given.listElement;
  // The assertion requires a category for every field whose menu is opened. Of its values,
  // isStatic blocks the settings and deletion, and a missing canSet blocks the bulk action.
  const { name: type, isStatic, canSet } = elementCategoryOf(field)!;

  function hideElement() {
    // Must come before the save, which is given the view and not the change.
    view.setElementConfig(field, { isHidden: true });
    return saveIfAllowed(view);
  }
  function setReminderTemplate() {
    // Looked up at the click and not while rendering, so the modal gets the template that the
    // service holds by then.
    const reminderTemplate = ReminderTemplateService().getReminderTemplate({ listId: list.id, elementId: field.id });
    return ReminderTemplateModal({ listElement: field, reminderTemplate }).open();
  }
  const openBulkActionDialog = () =>
    BulkOperationService().openModalAndSetValues({ list, filter: getFilterTree(), selectedListElementInDialog: field });
  // The first reason that applies is shown: a field that is both static and primary is explained
  // as static. reasonNotToDelete is asked only about other fields, and a falsy answer leaves the
  // row enabled.
  const whyNotDelete = isStatic
    ? 'TABLE_VIEW.HEADER_CELL.DELETE_DISABLED_IS_STATIC'
    : field.isPrimary
      ? 'TABLE_VIEW.HEADER_CELL.DELETE_DISABLED_IS_PRIMARY'
      : reasonNotToDelete(list, field);

  // A missing right or an unsuitable type leaves a row out, while a reason keeps it visible and
  // explains why it is disabled. A primary Textfield, for example, still shows the row for making
  // it primary, but disabled. The filter terms depend on no right here.
  return (
    <DialogContent>
      <VoxnikUiList>
        {mayInList(list, 'updateListElements') && <NameSection field={field} />}
        <VoxnikUiListSection>
          <Action
            icon="vx vx-settings"
            title={t('TABLE_VIEW.HEADER_CELL.ELEMENT_SETTINGS')}
            reason={isStatic && 'TABLE_VIEW.HEADER_CELL.ELEMENT_SETTINGS_DISABLED'}
            run={() => ElementSettingsDialog({ list, modus: 'change', element: field, elements }).open()}
          />
          <Action icon="vx vx-hide" title={t('TABLE_VIEW.HEADER_CELL.HIDE')} run={hideElement} />
          {mayInList(list, 'updateListEntries') && (
            <Action
              icon="vx vx-bulk"
              title={t('TABLE_VIEW.HEADER_CELL.BULK_ACTION')}
              reason={!canSet && 'TABLE_VIEW.HEADER_CELL.BULK_ACTION_DISABLED'}
              run={openBulkActionDialog}
            />
          )}
          {type === 'Textfield' && mayInList(list, 'updateListElements') && (
            <Action
              icon="vx vx-private"
              title={t('TABLE_VIEW.HEADER_CELL.SET_PRIMARY')}
              reason={field.isPrimary && 'TABLE_VIEW.HEADER_CELL.SET_PRIMARY_DISABLED_ALREADY_PRIMARY'}
              run={() => makePrimary(field)}
            />
          )}
          {hasMenuRow('kanbanGrouping', { list, listElement: field }) && (
            <Action
              icon="vx vx-mode-kanban"
              title={t('TABLE_VIEW.HEADER_CELL.USE_AS_KANBAN_GROUPING')}
              tooltip={t('TABLE_VIEW.HEADER_CELL.USE_AS_KANBAN_GROUPING_INFO')}
              run={() => groupKanbanBy(list, field)}
            />
          )}
          {type === 'Date' && mayInList(list, 'getListEntries') && (
            <Action
              icon="vx vx-calendar"
              title={t('TABLE_VIEW.HEADER_CELL.SET_DEFAULT_REMINDER')}
              tooltip={t('TABLE_VIEW.HEADER_CELL.SET_DEFAULT_REMINDER_INFO')}
              run={setReminderTemplate}
            />
          )}
        </VoxnikUiListSection>
        <VoxnikFilterTerms filter={elementFilter} listElements={elements} waitsForEdit />
        {mayInList(list, 'deprecateListElements') && (
          <VoxnikUiListSection>
            <Action
              kind="destructive-action"
              icon="vx vx-delete"
              title={t('BUTTONS.DELETE')}
              reason={whyNotDelete}
              run={() => deleteField(list, field)}
            />
          </VoxnikUiListSection>
        )}
      </VoxnikUiList>
    </DialogContent>
  );
}

/**
 * The menu of a column's header, with all actions on one field of the open list and the part of the filter that
 * concerns it.
 */
export const ListElementHeaderDialog = (params: Params) =>
  createDialog({
    title: t('BULK_OPERATIONS.ELEMENT_SELECTION_HEADING'),
    // Only the field of this header is needed, so the array has one item. The result is dropped,
    // but a failed loading still rejects.
    load: async () => void (await loadFacesOf([params.listElement])),
    // The params are passed on as they were at the opening. Later changes reach the menu through
    // the controllers in FieldMenu.
    body: () => <FieldMenu {...params} />,
  });
