import { useLayoutEffect } from 'preact/hooks';
import { t } from '@/localization/t';
import { Portal } from '@/shell/components/Portal';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { useShortcuts } from '@/shell/input/useShortcuts';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Icon } from '@/ui/icons/Icon';
import type { Element } from '@/shared/records/element';
import { mayAddTo } from './AddCombination';
import { BoardGrid } from './BoardGrid';
import { ChooseColumnsDialog, ChooseSortingDialog } from './boardDialogs';
import type { Board } from './createBoard';
import { createBoardKeys } from './createBoardKeys';
import { createBoardScreen, type BoardScreen } from './createBoardScreen';
import type { KanbanView } from './createKanbanView';
import '@/ui/scroll/VoxnikUiScrollSnapping.css';
import './kanban.css';

const MOST_DOTS = 10;
const dot = 'voxnik-ui-scroll-snapping-pagination__dot';

function BarButton(props: {
  icon: string;
  title: string;
  value: string | undefined;
  open(): DialogOpener<Element | null>;
  onChosen(field: Element | null): void;
}) {
  return (
    <DialogToggle mode="dropdown" open={props.open} onResult={props.onChosen}>
      {toggle => (
        <Button {...toggle} class="voxnik-kanban-view__bar-button" icon={props.icon} title={props.title}>
          {props.value && <span class="voxnik-button__label voxnik-one-line-ellipsis">{props.value}</span>}
        </Button>
      )}
    </DialogToggle>
  );
}

/** Each button changes the stored view, so everybody who uses the view sees the change. */
function BarButtons({ controller: { list$, settings } }: { controller: KanbanView }) {
  const shown = { list: list$.getValue(), settings };
  const save = () => void settings.save().catch(reportDialogFailure);
  const grouping = [settings.fieldX(), settings.fieldY()].flatMap(field => field?.name ?? []);
  return (
    <>
      <BarButton
        icon="vx vx-column"
        title={t('KANBAN_VIEW.VIEW_SETTINGS.GROUPING')}
        value={grouping.join(', ')}
        open={() => ChooseColumnsDialog(shown, 'KANBAN_VIEW.VIEW_SETTINGS.GROUPING')}
        onChosen={field => {
          settings.selectKanbanListElement(field, 'x');
          save();
        }}
      />
      <BarButton
        icon="vx vx-change-position"
        title={t('KANBAN_VIEW.VIEW_SETTINGS.SORT_BY_ELEMENT')}
        value={settings.sortingListElement()?.name}
        open={() => ChooseSortingDialog(shown)}
        onChosen={field => {
          settings.selectKanbanSortingListElement(field);
          save();
        }}
      />
    </>
  );
}

/** On a phone, dots show which of the columns is in view. */
function Dots({ board, screen }: { board: Board; screen: BoardScreen }) {
  const columns = board.x.combinations$.getValue();
  const mayAdd = mayAddTo(board.list$.getValue(), board.x);
  const width = screen.columnWidth$.getValue();
  const active = width ? Math.round(screen.logic.scrollLeft$.getValue() / width) : 0;
  if (columns.length + (mayAdd ? 1 : 0) > MOST_DOTS)
    return active < columns.length ? <span>{`${active + 1} / ${columns.length}`}</span> : null;
  return (
    <div class="voxnik-kanban-view__dots">
      {columns.map((ids, index) => (
        <button
          key={ids.join('-')}
          type="button"
          class={classNames(dot, index === active && `${dot}--active`)}
          aria-label={board.titleOf(board.x.field$.getValue(), ids)}
          aria-current={index === active}
          onClick={() => screen.showPlace({ x: ids })}
        />
      ))}
      {mayAdd && <Icon name="vx vx-add" class={classNames(active === columns.length && 'voxnik-color-primary')} />}
    </div>
  );
}

interface ShownBoardProps {
  board: Board;
  controller: KanbanView;
  /** False when the board has replaced another one, because its grouping was changed. */
  isFirst: boolean;
}

function ShownBoard({ board, controller, isFirst }: ShownBoardProps) {
  const screen = useController(createBoardScreen, board);
  const isReady = board.figures$.getValue() !== null;
  // When the first column is empty, its add line gets the focus, so that the person can type at once.
  useLayoutEffect(() => {
    const first = { x: board.x.combinations$.getValue()[0] ?? [], y: board.lanes()[0] };
    const isFree = document.activeElement === document.body && !voxnikIsOnMobile;
    if (isFirst && isReady && isFree && board.figures$.getValue()!.of(first).filteredTotal === 0)
      screen.focusAddLine(first);
  }, [isReady]);
  const keys = useController(createBoardKeys, { board, screen });
  useShortcuts(voxnikIsOnMobile ? null : 'kanbanViewScope', keys);
  if (!isReady) return null;
  return (
    <>
      <BoardGrid board={board} settings={controller.settings} screen={screen} />
      {voxnikIsOnMobilePhone && (
        <Portal name="voxnik-mobile-footer:center">
          <Dots board={board} screen={screen} />
        </Portal>
      )}
    </>
  );
}

export function VoxnikKanbanView({ controller }: { controller: KanbanView }) {
  const shown = controller.board$.getValue();
  return (
    <>
      <Portal name="voxnik-navigation-bar:view-specific">
        <BarButtons controller={controller} />
      </Portal>
      {shown && <ShownBoard {...shown} key={shown.key} controller={controller} />}
    </>
  );
}
