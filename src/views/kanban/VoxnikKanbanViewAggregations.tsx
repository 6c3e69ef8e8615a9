import { classNames } from '@/ui/classNames';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { KanbanAggregationSelectDialog } from './boardDialogs';
import type { Place } from './combinations';
import type { Board } from './createBoard';
import type { BoardSettings } from './createBoardSettings';
import { describeFigures } from './describeFigures';

const block = 'voxnik-kanban-view-aggregations';

interface Props {
  board: Board;
  settings: BoardSettings;
  place: Place;
}

/** A cell's count or sum. A click chooses another one for the whole board. */
export function VoxnikKanbanViewAggregations({ board, settings, place }: Props) {
  const figures = board.figures$.getValue();
  const isFiltered = board.isFiltered$.getValue();
  const { aggregateBy } = settings.view.settings;
  const listElements = settings.listElements$.getValue();
  const shown = figures && describeFigures({ figures: figures.of(place), aggregateBy, listElements, isFiltered });
  if (!shown) return null;
  return (
    <DialogToggle
      mode="dropdown"
      open={() => KanbanAggregationSelectDialog({ list: board.list$.getValue(), settings }, { nullable: false })}
      onResult={field => {
        if (!field) return;
        settings.selectAggregationListElement(field.shortId);
        settings.save().catch(reportDialogFailure);
      }}
    >
      {toggle => (
        <button
          type="button"
          {...toggle}
          class={classNames(block, isFiltered && `${block}--filtered`, 'voxnik-one-line-ellipsis')}
          title={shown.title}
          aria-label={shown.title}
        >
          {shown.text}
        </button>
      )}
    </DialogToggle>
  );
}
