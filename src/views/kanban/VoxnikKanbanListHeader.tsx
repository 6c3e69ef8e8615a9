import { t } from '@/localization/t';
import { entryNameOf } from '@/localization/entryNameOf';
import { loader } from '@/shell/loader';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import { indexOfCombination, type Place } from './combinations';
import type { Board } from './createBoard';
import type { BoardSettings } from './createBoardSettings';
import type { AddPosition } from './KanbanListHeaderDialog';
import { VoxnikKanbanViewAggregations } from './VoxnikKanbanViewAggregations';

const KanbanListHeaderDialog = lazyDialog(
  loader(() => import('./KanbanListHeaderDialog')),
  module => module.KanbanListHeaderDialog,
);

interface Props {
  board: Board;
  settings: BoardSettings;
  place: Place;
  /** Props for the element by which the column or the swimlane is dragged. */
  handle: object;
  openAddItemControl(position: AddPosition): void;
}

const menuRights = ['createListEntries', 'updateListEntries', 'deprecateListEntries', 'updateListElements'] as const;
const steps = { x: { ArrowLeft: -1, ArrowRight: 1 }, y: { ArrowUp: -1, ArrowDown: 1 } } as const;

/** The name of a column or swimlane. A click opens the menu. Alt and the arrow keys move the column or swimlane. */
function Title({ axis: name, ...props }: Props & { axis: 'x' | 'y' }) {
  const { board, place } = props;
  const axis = board[name]!;
  const list = board.list$.getValue();
  const title = board.titleOf(axis.field$.getValue(), place[name] ?? []);
  const look = classNames('voxnik-kanban-view__header__name', `voxnik-kanban-view__header__name--${name}`);
  if (!menuRights.some(right => mayInList(list, right))) return <span class={look}>{title}</span>;

  function onKeyDown(event: KeyboardEvent) {
    const step = (steps[name] as Record<string, number | undefined>)[event.key];
    if (!event.altKey || !step || !mayInList(list, 'updateCategoriesSortOrder')) return;
    event.preventDefault();
    event.stopPropagation();
    const order = axis.combinations$.getValue();
    const index = indexOfCombination(order, place[name]!);
    if (!order[index + step]) return;
    board.moveCombination(axis, order[index]!, order[step > 0 ? index + 1 : index - 2]).catch(reportDialogFailure);
  }

  return (
    <DialogToggle mode="dropdown" open={() => KanbanListHeaderDialog({ ...props, axis: name })}>
      {toggle => (
        <button type="button" {...toggle} class={look} title={title} onKeyDown={onKeyDown}>
          {title}
        </button>
      )}
    </DialogToggle>
  );
}

export function VoxnikKanbanListHeader(props: Props) {
  const { board, place, openAddItemControl } = props;
  const list = board.list$.getValue();
  return (
    <header class="voxnik-kanban-view__header">
      <h2 class="voxnik-kanban-view__header__title voxnik-kanban-view-column-header-content" {...props.handle}>
        <Title {...props} axis="x" />
        {place.y && (
          <>
            {'-'}
            <Title {...props} axis="y" />
          </>
        )}
      </h2>
      <VoxnikKanbanViewAggregations {...props} />
      {mayInList(list, 'createListEntries') && (
        <Button
          size="small"
          icon="vx vx-add"
          label={t('LIST_ENTRIES.ADD_ENTRY', { entryName: entryNameOf({ list }) })}
          onClick={() => openAddItemControl('top')}
        />
      )}
    </header>
  );
}
