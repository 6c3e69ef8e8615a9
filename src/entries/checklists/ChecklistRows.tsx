import { t } from '@/localization/t';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiCheckbox } from '@/ui/controls/VoxnikUiCheckbox';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { DragGroup } from '@/ui/drag/DragGroup';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { VoxnikInlineEdit } from '@/ui/fields/VoxnikInlineEdit';
import { useFocusHandOver } from '@/ui/lists/useFocusHandOver';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { Checklists } from './createChecklists';
import type { KeyedChecklist, KeyedItem } from './withItemKeys';
import './checklists.css';

interface Props {
  checklists: Checklists;
  checklist: KeyedChecklist;
  canEdit: boolean;
}

const block = 'voxnik-entry-details-checklist';

function ItemRow({ checklists, checklist, canEdit, item, ...dragged }: Props & { item: KeyedItem }) {
  const { text, checked } = item;
  const removal = {
    label: t('DETAILS_VIEW.CHECKLIST.DELETE_ITEM', { text }),
    onClick: () => checklists.remove(item).catch(reportDialogFailure),
  };
  return (
    <VoxnikUiListRow
      {...dragged}
      ref={useFocusHandOver()}
      align="top"
      left={
        <VoxnikUiCheckbox
          label={text}
          value={checked}
          readonly={!canEdit}
          onChange={() => checklists.toggle(item).catch(reportDialogFailure)}
        />
      }
      title={
        <VoxnikInlineEdit
          class={`${block}-item-text`}
          label={t('DETAILS_VIEW.CHECKLIST.ITEM')}
          value={text}
          startOn={canEdit ? 'click' : 'none'}
          onEditStart={() => checklists.startEdit(item)}
          onEdit={typed => checklists.keepTyped(checklist, item, typed)}
          onEditEnd={typed => checklists.endEdit(checklist, item, typed)}
        />
      }
      right={canEdit && !voxnikIsOnMobile && <Button size="small" icon="vx vx-close" {...removal} />}
      rightOnHover
      swipe={
        canEdit && (
          <VoxnikUiSwipeMenu right={<SwipeButton icon="vx vx-delete" kind="destructive-action" {...removal} />} />
        )
      }
    />
  );
}

/** The items of one checklist, for a list section. */
export function ChecklistRows({ drag, ...props }: Props & { drag: DragGroup<KeyedItem, string> }) {
  const { uuid, items, shouldCheckedItemsBeHidden } = props.checklist;
  const shown = shouldCheckedItemsBeHidden ? items.filter(item => !item.checked) : items;
  const zone = useDragContainer(drag, { id: uuid, items: shown, disabled: !props.canEdit });
  if (shown.length === 0) return null;
  return (
    <div ref={zone.ref} class={block} voxnik-entry-details-checklist={uuid}>
      {zone.map(item => (
        <ItemRow
          key={item.key}
          {...props}
          {...zone.item(item, item.checked ? `${block}-item-checked` : undefined)}
          item={item}
        />
      ))}
    </div>
  );
}
