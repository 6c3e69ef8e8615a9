import { useState } from 'preact/hooks';
import { AddMemberDialog } from '@/access/memberDialogs';
import type { MemberChoice } from '@/access/members/MemberChoice';
import { addMember } from '@/access/members/memberChanges';
import { createCategoryForListElement } from '@/collection/createCategoryForListElement';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { textLimits } from '@/shared/text/textLimits';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { ObservableValue } from '@/shell/ObservableValue';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import type { Axis } from './createAxis';
import type { Board } from './createBoard';
import { holdsPersons } from './createNames';

export const mayAddTo = (list: List, { field$ }: Axis): boolean =>
  mayInList(list, holdsPersons(field$.getValue()) ? 'createListAccesses' : 'updateListElements');

const titleOf = (field: Element) =>
  holdsPersons(field)
    ? t('SHARE_DIALOG.ACTIONS.ADD_MEMBER_TO_LIST')
    : t('KANBAN_VIEW.KANBAN_ACTIONS.ADD_CATEGORY', { category: field.name });

function NewLabel({ dialog, field }: { dialog: DialogHandle<number>; field: Element }) {
  const [name$] = useState(() => new ObservableValue(''));
  const name = name$.getValue().trim();
  const label = t('KANBAN_VIEW.CHANGE_POSITION_CONTROL.CATEGORY');
  dialog.onSubmit(async () => {
    if (!name) return stayOpen;
    const category = await createCategoryForListElement({ listElement: field, name });
    return category?.id ?? stayOpen;
  });
  return (
    <>
      <DialogHeader
        submitButton={
          <Button kind="primary" disabled={!name} onClick={() => void dialog.submit('submitButtonClicked')}>
            {t('BUTTONS.CREATE')}
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>
            <VoxnikUiListRow
              tag="label"
              title={
                <VoxnikUiInput
                  model={name$}
                  autofocus={{ onMobile: true }}
                  aria-label={label}
                  placeholder={label}
                  maxLength={textLimits.name}
                  onEnter={() => void dialog.submit('submitButtonClicked')}
                />
              }
            />
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

const AddCategoryDialog = (field: Element) =>
  createDialog<number>({
    title: titleOf(field),
    isForm: true,
    body: ({ dialog }) => <NewLabel dialog={dialog} field={field} />,
  });

interface Props {
  board: Board;
  axis: Axis;
  /** Called with the id of the new label or member. */
  onAdded(id: number): void;
}

/** The field after the last column or below the last swimlane that adds another one. */
export function AddCombination({ board, axis, onAdded }: Props) {
  const field = axis.field$.getValue();
  const toggle = { mode: voxnikIsOnMobile ? ('modal' as const) : ('dropdown' as const) };

  const addPerson = () =>
    AddMemberDialog({
      kind: 'list',
      disabledUsers: board.members(),
      letIn: choice => addMember({ kind: 'list', record: board.list$.getValue() }, choice),
    });
  async function onPersonAdded(choice: MemberChoice) {
    if (!('user' in choice)) return;
    const { id } = choice.user;
    await board.moveCombination(axis, [id], axis.combinations$.getValue().at(-1));
    onAdded(id);
  }

  const draw = (props: object) => (
    <button type="button" {...props} class="voxnik-kanban-view__header voxnik-kanban-view__add-button">
      <Icon name="vx vx-add" />
      <span class="voxnik-one-line-ellipsis">{titleOf(field)}</span>
    </button>
  );
  return holdsPersons(field) ? (
    <DialogToggle {...toggle} open={addPerson} onResult={onPersonAdded}>
      {draw}
    </DialogToggle>
  ) : (
    <DialogToggle {...toggle} open={() => AddCategoryDialog(field)} onResult={onAdded}>
      {draw}
    </DialogToggle>
  );
}
