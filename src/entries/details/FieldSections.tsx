import type { DetailProps } from '@/controls/FieldType';
import { facesOf } from '@/controls/fieldTypes';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import type { Element } from '@/shared/records/element';
import { VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { chooseMenuRow, hasMenuRow } from '@/ui/menus/menuRows';
import { mayInList } from '@/ui/permissions/mayInList';
import { SectionName } from './SectionName';

function Field({ handle, ...field }: DetailProps & { handle: object }) {
  const { list, listElement, listEntry$ } = field;
  const { name, description } = listElement;
  const { Detail } = facesOf(listElement);
  const settings = useDialogToggle({
    mode: 'modal',
    open: () => chooseMenuRow('fieldSettings', { list, listElement, listEntry: listEntry$.getValue() }),
  });
  return (
    <>
      <SectionName
        {...handle}
        {...(hasMenuRow('fieldSettings', { list }) && settings.props)}
        icon={getIconClassNamesForListElement(listElement)}
        name={name}
        title={description ? `${name}: ${description}` : name}
      />
      <div class="voxnik-entry-details__value">{Detail && <Detail {...field} />}</div>
    </>
  );
}

/**
 * Each field under its name. A click on the name opens the field's settings. Dragging it changes the order of the
 * fields in the list.
 */
export function FieldSections({ fields, ...entry }: Omit<DetailProps, 'listElement'> & { fields: Element[] }) {
  const voxnik = VoxnikStore();
  const drag = useDragGroup<Element>({
    name: 'details-view-dnd',
    inProgressClass: 'voxnik-details-view-drag-in-progress',
    axis: 'y',
    hasHandles: true,
    keyOf: field => field.uuid,
    onDrop: ({ item, previous }) =>
      voxnik
        .dispatch(
          voxnik.elements({ listId: item.listId }).sort({ toSortId: item.id, beforeAnchorId: previous?.id ?? -1 }),
        )
        .catch(reportDialogFailure),
  });
  const disabled = !mayInList(entry.list, 'updateListElements');
  const zone = useDragContainer(drag, { id: undefined, items: fields, disabled });
  if (fields.length === 0) return null;

  return (
    <VoxnikUiListSection>
      <div ref={zone.ref}>
        {zone.map(field => (
          <div
            key={`${field.uuid} ${field.elementcategory}`}
            role="group"
            aria-label={field.name}
            {...zone.item(field, 'voxnik-entry-details__field')}
          >
            <Field {...entry} listElement={field} handle={drag.handle} />
          </div>
        ))}
      </div>
    </VoxnikUiListSection>
  );
}
