import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { mayInList } from '@/ui/permissions/mayInList';
import { pathOf, type Combination } from './combinations';
import type { Axis } from './createAxis';
import type { Board } from './createBoard';
import { createChangePosition } from './createChangePosition';

interface Params {
  board: Board;
  listEntry: Entry;
}

interface ChoiceProps<Option> {
  icon: string | undefined;
  title: string;
  options: readonly Option[];
  selected: Option;
  keyOf(option: Option): string;
  titleOf(option: Option): string;
  onChosen(option: Option): void;
}

function ChoiceRow<Option>({ icon, title, options, selected, keyOf, titleOf, onChosen }: ChoiceProps<Option>) {
  const wrap = (option: Option) => ({ id: keyOf(option), name: titleOf(option), option });
  const open = () =>
    VoxnikUiSelectDialog({
      title,
      options: options.map(wrap),
      key: 'id',
      displayKey: 'name',
      initialOption: wrap(selected),
      getIconClassNamesForOption: () => icon,
    });
  return (
    <DialogToggle mode="dropdown" open={open} onResult={chosen => chosen && onChosen(chosen.option)}>
      {toggle => <VoxnikUiListRow {...toggle} icon={icon} title={title} right={titleOf(selected)} disclosure />}
    </DialogToggle>
  );
}

function Choices({ dialog, board, listEntry }: Params & { dialog: DialogHandle }) {
  const c = useController(createChangePosition, { board, listEntry });
  const { place, position } = c.selected();
  const title = t('KANBAN_VIEW.CHANGE_POSITION_CONTROL.CHANGE_POSITION');
  dialog.onSubmit(() => c.changePosition());

  const axisRow = (axis: Axis, selected: Combination, onChosen: (ids: Combination) => void) => {
    const field: Element = axis.field$.getValue();
    return (
      <ChoiceRow<Combination>
        icon={getIconClassNamesForListElement(field)}
        title={field.name}
        options={axis.combinations$.getValue()}
        selected={selected}
        keyOf={pathOf}
        titleOf={ids => board.titleOf(field, ids)}
        onChosen={onChosen}
      />
    );
  };
  return (
    <>
      <DialogHeader
        submitButton={
          <Button
            kind="primary"
            disabled={!c.positionChanged()}
            onClick={() => void dialog.submit('submitButtonClicked')}
          >
            <span class="voxnik-one-line-ellipsis">{title}</span>
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>
            {axisRow(board.x, place.x, c.selectX)}
            {board.y && axisRow(board.y, place.y ?? [], c.selectY)}
            {/* In a sorted board the position follows from the sorting, and cannot be chosen. */}
            {!board.isSorted() && (
              <ChoiceRow<number>
                icon="vx vx-number"
                title={t('KANBAN_VIEW.CHANGE_POSITION_CONTROL.POSITION')}
                options={c.availablePositions()}
                selected={position}
                keyOf={String}
                titleOf={String}
                onChosen={c.selectPosition}
              />
            )}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

const ChangePositionDialog = (params: Params) =>
  createDialog({
    title: t('KANBAN_VIEW.CHANGE_POSITION_CONTROL.CHANGE_POSITION'),
    dialogClassNames: ['voxnik-ui-dialog--small'],
    body: ({ dialog }) => <Choices dialog={dialog} {...params} />,
  });

/** In the menu of a lifted card, which closes first. */
export const ChangePositionRow = ({ close, ...params }: Params & { close(): Promise<boolean> }) =>
  mayInList(params.board.list$.getValue(), 'updateListEntries') ? (
    <VoxnikUiListRow
      icon="vx vx-mode-kanban"
      title={t('KANBAN_VIEW.CHANGE_POSITION_CONTROL.CHANGE_POSITION')}
      onClick={() =>
        close()
          .then(isClosed => (isClosed ? ChangePositionDialog(params).open({ mode: 'modal' }) : undefined))
          .catch(reportDialogFailure)
      }
    />
  ) : null;
