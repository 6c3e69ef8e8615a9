import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { VoxnikAddItemControl } from '@/collection/addItem/VoxnikAddItemControl';
import { VoxnikScrollableBadges } from '@/collection/cards/VoxnikScrollableBadges';
import type { VoxnikBadgeProps } from '@/entries/card/VoxnikBadgeProps';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { ObservableValue } from '@/shell/ObservableValue';
import { classNames } from '@/ui/classNames';
import type { DragGroup } from '@/ui/drag/DragGroup';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import type { VirtualListApi } from '@/ui/scroll/VirtualList';
import { pathOfPlace, type Place } from './combinations';
import type { Board } from './createBoard';
import type { BoardScreen } from './createBoardScreen';
import type { BoardSettings } from './createBoardSettings';
import type { Cell } from './createCell';
import type { AddPosition } from './KanbanListHeaderDialog';
import { VoxnikKanbanListHeader } from './VoxnikKanbanListHeader';

export interface CellProps {
  board: Board;
  settings: BoardSettings;
  screen: BoardScreen;
  cell: Cell;
  drag: DragGroup<Entry, Place>;
  card(listEntry: Entry): Omit<VoxnikBadgeProps, 'listEntry'>;
  /** Props for the element by which the column or the swimlane is dragged. */
  handle: object;
}

const block = 'voxnik-kanban-view';
/**
 * The sort order of a new card differs from its neighbour's by `STEP`. Pasted lines are `LINE_STEP` apart, to keep
 * their order.
 */
const [STEP, LINE_STEP] = [1e-4, 1e-7];

function AddLine({ board, screen, cell, position, onLeft }: CellProps & { position: AddPosition; onLeft(): void }) {
  const input = useRef<HTMLDivElement>(null);
  const [text$] = useState(() => new ObservableValue(''));
  const path = pathOfPlace(cell.place);
  const list = board.list$.getValue();
  const latestPosition = useRef(position);
  latestPosition.current = position;

  useLayoutEffect(
    () =>
      screen.awaitedPath$.stream(awaited => {
        if (awaited !== path) return;
        screen.awaitedPath$.setValue(null);
        // Focused after the current render, which may still move the element and so take the focus away.
        queueMicrotask(() => input.current?.focus());
      }),
    [],
  );

  async function createListEntryPrototype({ indexInBuffer }: { indexInBuffer: number }) {
    const isAtTop = latestPosition.current === 'top';
    const at = isAtTop ? 0 : cell.count() - 1;
    const [neighbour] = at < 0 || board.isSorted() ? [] : await cell.loadRange(at, at);
    if (!neighbour) return undefined;
    return { sortOrder: Number(neighbour.sortOrder) + (isAtTop ? -STEP : STEP) + indexInBuffer * LINE_STEP };
  }

  return (
    <VoxnikAddItemControl
      ref={input}
      list={list}
      text$={text$}
      storageKey={`voxnik-add-item-control:${list.id} ${board.x.field$.getValue().id} ${path}`}
      getFilter={() => board.buildFilterTree(cell.place)}
      createListEntryPrototype={createListEntryPrototype}
      onListEntriesCreated={() => screen.showNewCard(cell, latestPosition.current)}
      onFocus={() => {
        screen.focusedCell$.setValue(cell);
        screen.showPlace(cell.place);
      }}
      onBlur={({ text }) => {
        if (screen.focusedCell$.getValue() === cell) screen.focusedCell$.setValue(null);
        if (!text) onLeft();
      }}
    />
  );
}

/** One column in one swimlane, with its header, its cards and its add line. */
export function KanbanCell(props: CellProps) {
  const { board, screen, cell, drag, card } = props;
  const list = board.list$.getValue();
  const cards = useRef<VirtualListApi>(null);
  const [position, setPosition] = useState<AddPosition>('bottom');
  const entries = cell.entries$.getValue();
  const error = cell.loadError$.getValue();
  const zone = useDragContainer(drag, { id: cell.place, items: entries ?? [] });
  const queryNumber = cell.queryNumber$.getValue();
  useLayoutEffect(() => (cards.current ? screen.attachCards(cell, cards.current) : undefined), [queryNumber]);

  const names = { entryNamePlural: entryNameOf({ list, plural: true }) };
  const isEmpty = entries?.length === 0 && zone.shown.length === 0;
  return (
    <>
      <VoxnikKanbanListHeader
        {...props}
        place={cell.place}
        openAddItemControl={where => {
          setPosition(where);
          screen.focusAddLine(cell.place);
        }}
      />
      <div class={`${block}__cards`}>
        {!entries && !!error ? (
          <LoadFailure error={error} onRetry={() => void cell.retry()} />
        ) : (
          <VoxnikScrollableBadges
            class={`${block}__list-entries-scroll-container`}
            entries={cell}
            voxnikBadge={card}
            zone={zone as never}
            apiRef={cards}
            // On phones and tablets, the scroll place is not kept: a column that is drawn again begins at its top.
            place$={voxnikIsOnMobile ? undefined : cell.scrollPlace$()}
          />
        )}
        {isEmpty && !error && !board.y && (
          <div class={`${block}__empty`}>
            <ContentPlaceholder
              icon="vx vx-collection"
              title={`${t('MINDMAP_VIEW.UNCONNECTED_ENTRIES.NO_ENTRIES', names)}.`}
            >
              {mayInList(list, 'updateListEntries') && t('KANBAN_VIEW.EMPTY_LIST_INSTRUCTIONS')}
            </ContentPlaceholder>
          </div>
        )}
      </div>
      {mayInList(list, 'createListEntries') && (
        <div
          class={classNames(
            `${block}__add-item-control-container`,
            `${block}__add-item-control-container--${position}`,
          )}
        >
          <AddLine {...props} position={position} onLeft={() => setPosition('bottom')} />
        </div>
      )}
    </>
  );
}
