/*
 * Lists the fields of a list that are not static, with the primary one apart at the top, and lets
 * the person open, add, sort, delete or promote them. The array loaded on opening only seeds
 * `followFields`. The rows are drawn from the observable it returns, so the callbacks here send
 * their change off and keep no order or copy of their own. Each kind of change is offered only to
 * those with the matching right.
 */
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { reasonNotToBePrimary } from '@/shared/fields/fieldRules';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow, type VoxnikUiListRowProps } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { deleteField, makePrimary } from './fieldActions';
import { ElementSettingsDialog } from './fieldDialogs';
import { followFields } from '@/lists/elements/followFields';

interface OfField {
  list: List;
  field: Element;
}

/**
 * Each side of the swipe menu has its own right, and a side that is not allowed is false. `Fields`
 * gives this menu to the sortable rows only, so the primary field can be neither swiped nor
 * deleted by swiping.
 */
function Swipe({ list, field }: OfField) {
  const left = !reasonNotToBePrimary(field) && mayInList(list, 'updateListElements') && (
    <SwipeButton
      kind="action"
      icon="vx vx-text"
      label={t('DETAILS_VIEW.ELEMENT_ACTIONS.SET_AS_PRIMARY')}
      onClick={() => void makePrimary(field).catch(reportDialogFailure)}
    />
  );
  const right = mayInList(list, 'deprecateListElements') && (
    <SwipeButton
      kind="destructive-action"
      icon="vx vx-delete"
      label={t('BUTTONS.DELETE')}
      onClick={() => void deleteField(list, field).catch(reportDialogFailure)}
    />
  );
  // With both sides missing there is no menu at all, rather than an empty one.
  return left || right ? <VoxnikUiSwipeMenu left={left} right={right} /> : null;
}

interface FieldsProps {
  list: List;
  loaded: Element[];
  containerKey: string;
}

function Fields({ list, loaded, containerKey }: FieldsProps) {
  const fields$ = useController(followFields, { listId: list.id, loaded });
  // A field whose category is unknown stays in the list, because the optional chaining gives
  // undefined and not true.
  const fields = fields$.getValue().filter(field => !elementCategoryOf(field)?.isStatic);
  // May be undefined, in which case the first section has no row.
  const primary = fields.find(field => field.isPrimary);
  const group = useDragGroup<Element>({
    name: 'list-elements-dnd',
    // The uuid is also the key of the rendered rows, so dragging and rendering agree on which row
    // is which.
    keyOf: field => field.uuid,
    axis: 'y',
    // The new place is told by the id of the field before it. Dropping the field with id 9 after
    // the one with id 5 sends `toSortId` 9 and `beforeAnchorId` 5. With no field before it, -1 is
    // sent.
    onDrop: ({ item, previous }) =>
      dispatchAndExplain(
        VoxnikStore()
          .elements({ listId: list.id })
          .sort({ toSortId: item.id, beforeAnchorId: previous?.id ?? -1 }),
      ).catch(reportDialogFailure),
  });
  const maySort = mayInList(list, 'updateListElements');
  // The primary field is not among the items, so it cannot be dragged or serve as the anchor for
  // another field. Dropping a field directly below it therefore counts as the first place.
  const zone = useDragContainer(group, {
    id: undefined,
    items: fields.filter(field => !field.isPrimary),
    disabled: !maySort,
  });
  // Opened without a row as its toggle: the rows change places when another field becomes the primary one, and the page
  // would be closed with its row.
  const open = (element: Element) =>
    void ElementSettingsDialog({ list, modus: 'change', element })
      .open({ containerKey, isWizard: true, submitLeadsBack: true, dialogClassNames: [] })
      .catch(reportDialogFailure);
  // Shared by the primary row and the sortable ones. In the sortable rows it is spread after
  // `zone.item`, so its properties win if both set the same one.
  const rowOf = (field: Element): VoxnikUiListRowProps => ({
    icon: getIconClassNamesForListElement(field),
    title: field.name,
    subTitle: field.description,
    disclosure: true,
    onClick: () => open(field),
  });

  // The row for adding a field keeps its place whatever happens to the fields, so unlike them it
  // can serve as the toggle of its dialog. That dialog gets no `elements` and loads the fields
  // itself.
  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          {primary && <VoxnikUiListRow {...rowOf(primary)} right={t('LIST_ELEMENTS.DIALOG.PRIMARY')} />}
        </VoxnikUiListSection>
        <VoxnikUiListSection footer={maySort && t('LIST_ELEMENTS.DIALOG.EXPLANATION')}>
          {zone.shown.length > 0 && (
            <div ref={zone.ref}>
              {zone.map(field => (
                <VoxnikUiListRow
                  key={field.uuid}
                  {...zone.item(field)}
                  {...rowOf(field)}
                  swipe={<Swipe list={list} field={field} />}
                />
              ))}
            </div>
          )}
        </VoxnikUiListSection>
        {mayInList(list, 'createListElements') && (
          <VoxnikUiListSection>
            <DialogToggle mode="modal" open={() => ElementSettingsDialog({ list, modus: 'add' })}>
              {toggle => (
                <VoxnikUiListRow
                  {...toggle}
                  kind="action"
                  icon="vx vx-add"
                  title={t('DETAILS_VIEW.ACTIONS.ADD_CUSTOM_ELEMENT')}
                />
              )}
            </DialogToggle>
          </VoxnikUiListSection>
        )}
      </VoxnikUiList>
    </DialogContent>
  );
}

/** A list's fields in their order. Fields whose values only the server sets are left out. */
export const ListElementsDialog = ({ list$ }: { list$: ReadOnlyObservableValue<List> }) =>
  createDialog<void, Element[]>({
    title: t('LIST_SETTINGS_DIALOG.TABS.LIST_ELEMENTS'),
    isForm: false,
    // The list is read when loading starts and again when the body is drawn, so the body gets the
    // value that `list$` holds by then.
    load: () => VoxnikStore().elements({ listId: list$.getValue().id }).load(),
    body: ({ dialog, data }) => <Fields list={list$.getValue()} loaded={data} containerKey={dialog.containerKey} />,
  });
