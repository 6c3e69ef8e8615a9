import { clamp } from 'es-toolkit';
import { createGonePlace } from '@/collection/entries/createGonePlace';
import { goToEntryState } from '@/platform/url/routeTargets';
import type { Entry } from '@/shared/records/entry';
import type { ShortcutAction } from '@/shell/input/matchShortcut';
import { AMOUNT_AS_MUCH_AS_POSSIBLE, AMOUNT_ONE_PAGE } from '@/shell/input/ShortcutVariant';
import type { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries, RouterService } from '@/shell/services';
import { mayInList } from '@/ui/permissions/mayInList';
import { indexOfCombination, pathOfPlace, type Place } from './combinations';
import type { Board } from './createBoard';
import type { BoardScreen } from './createBoardScreen';
import type { Cell } from './createCell';

type Action = ShortcutAction<'kanbanViewScope'>;
type Destination = 'first' | 'last' | 'addLine';

interface Input {
  board: Board;
  screen: Pick<BoardScreen, 'showCard' | 'focusAddLine' | 'leaveAddLine' | 'focusedCell$' | 'countVisibleCards'>;
}

/**
 * Selecting and moving cards by keyboard. A cell's add line counts as the place below its last card, so the arrows lead
 * through it into the next swimlane.
 */
export function createBoardKeys(scope: Scope, { board, screen }: Input) {
  const selections = CollectionServiceSelectedEntries();
  const list = () => board.list$.getValue();
  const key = { listId: list().id };
  /**
   * The card at which an extended selection began, and the direction in which it lies from the selection's other end.
   */
  let pivot: string | undefined;
  let wayToPivot = 0;
  let running: Promise<void> | undefined;
  let next: (() => Promise<void>) | undefined;

  /** One operation at a time. Of the keys that are pressed meanwhile, only the last one is remembered. */
  function run(work: () => Promise<void>) {
    if (running) return void (next = work);
    running = work()
      .catch(console.error)
      .finally(() => {
        running = undefined;
        const waiting = next;
        next = undefined;
        if (waiting && !scope.isDestroyed) run(waiting);
      });
  }

  /** The last one that was selected. */
  const selectedUuid = () =>
    selections.getSelectAllFlag(key) ? undefined : selections.getSelectedListEntryUuids(key).at(-1);

  /** Undefined if it is not among the cards that are loaded. */
  function findSelected() {
    const uuid = selectedUuid();
    return uuid === undefined ? undefined : board.find(uuid);
  }

  const gonePlace = createGonePlace<Cell>(scope, {
    current: selectedUuid,
    isShown: uuid => !!board.find(uuid),
    filter: () => board.filterTree$.getValue(),
  });
  scope.add(board.onCardsChanged(({ cell, former }) => gonePlace.follow(cell, former)));

  function neighbourOf(place: Place, stepX: number, stepY: number): Place | undefined {
    const [columns, lanes] = [board.x.combinations$.getValue(), board.y?.combinations$.getValue() ?? []];
    const along = (index: number, step: number, { length }: readonly unknown[]) =>
      index < 0 ? 0 : clamp(index + step, 0, length - 1);
    const x = columns[along(indexOfCombination(columns, place.x), stepX, columns)];
    if (!x) return undefined;
    const to = { x, y: place.y && lanes[along(indexOfCombination(lanes, place.y), stepY, lanes)] };
    return pathOfPlace(to) === pathOfPlace(place) ? undefined : to;
  }

  function select(entries: Entry[]) {
    selections.replaceSelection({ ...key, selectedUuids: entries.map(({ uuid }) => uuid) });
    const [only, ...others] = entries;
    if (!only) return;
    screen.leaveAddLine();
    if (others.length > 0 || RouterService().stateName() !== 'list.entry') return;
    void goToEntryState({ entryShortId: only.shortId ?? only.uuid, entryName: only.displayString });
  }

  async function goTo(place: Place, destination: Destination) {
    const cell = board.cellAt(place);
    const [first] = await cell.loadRange(0, 0);
    const hasAddLine = mayInList(list(), 'createListEntries');
    if (hasAddLine && (!first || destination === 'addLine')) {
      select([]);
      return screen.focusAddLine(place);
    }
    const index = destination === 'first' ? 0 : cell.count() - 1;
    const [entry = first] = await cell.loadRange(index, index);
    if (!entry) return;
    select([entry]);
    screen.showCard(place, index, entry.uuid);
  }

  const firstPlace = (): Place => ({ x: board.x.combinations$.getValue()[0] ?? [], y: board.lanes()[0] });

  async function stepTo(cell: Cell, from: number, to: number, extend: boolean | undefined) {
    const direction = to < from ? -1 : 1;
    const entries = await cell.loadRange(extend ? Math.min(from, to) : to, extend ? Math.max(from, to) : to);
    const target = direction < 0 || !extend ? entries[0] : entries.at(-1);
    if (!target) return;
    if (!extend) select([target]);
    else {
      for (const { uuid } of direction < 0 ? entries.toReversed() : entries) {
        if (uuid === pivot) wayToPivot = -direction;
        // Cards that are left on the way back to the pivot are no longer selected.
        const isSelected = direction !== wayToPivot || uuid === target.uuid;
        selections.setSelectionOfListEntryByUuid({ ...key, listEntryUuid: uuid, isSelected });
      }
      screen.leaveAddLine();
    }
    screen.showCard(cell.place, to, target.uuid);
  }

  const stepsOf = (amount: Action['amount'], cell: Cell) => {
    if (amount === AMOUNT_AS_MUCH_AS_POSSIBLE) return cell.count();
    if (amount === AMOUNT_ONE_PAGE) return Math.max(1, screen.countVisibleCards(cell.place) - 1);
    return amount ?? 1;
  };

  async function moveSelection({ direction = 1, amount = 1, extend }: Action) {
    const onAddLine = screen.focusedCell$.getValue();
    const selected = findSelected();
    const gone = onAddLine || selected ? undefined : gonePlace.from(direction);
    const cell = onAddLine ?? selected?.cell ?? gone?.column;
    if (!cell) return goTo(firstPlace(), 'first');
    if (gone) extend = false;
    const isPivotHere = pivot !== undefined && cell.positionOf(pivot) >= 0;
    if (!extend) pivot = undefined;
    else if (!isPivotHere) pivot = selected?.entry.uuid;

    const last = cell.count() - 1;
    const from = onAddLine || last < 0 ? last + 1 : (selected ?? gone)!.position;
    const wanted = from + direction * stepsOf(amount, cell);
    const to = clamp(wanted, 0, Math.max(0, last));
    if (wanted === to || extend || typeof amount !== 'number') {
      if (last >= 0) await stepTo(cell, Math.min(from, last), to, extend);
      return;
    }
    if (direction > 0 && !onAddLine && mayInList(list(), 'createListEntries')) return goTo(cell.place, 'addLine');
    const neighbour = neighbourOf(cell.place, 0, direction);
    if (neighbour) await goTo(neighbour, direction > 0 ? 'first' : 'addLine');
  }

  async function moveToSection({ directionX = 1 }: Action) {
    const onAddLine = screen.focusedCell$.getValue();
    const place = (onAddLine ?? findSelected()?.cell ?? gonePlace.from(directionX)?.column)?.place;
    if (!place) return goTo(firstPlace(), 'first');
    const neighbour = neighbourOf(place, directionX, 0);
    if (neighbour) await goTo(neighbour, onAddLine ? 'addLine' : 'first');
  }

  async function reorder({ directionX = 0, directionY = 0, amount = 1 }: Action) {
    const selected = findSelected();
    if (!selected) return;
    const { cell, entry, position } = selected;
    const last = cell.count() - 1;
    const wanted = position + directionY * stepsOf(amount, cell);
    const to = clamp(wanted, 0, last);
    const stepY = typeof amount === 'number' && wanted !== to ? directionY : 0;
    const neighbour = directionX || stepY ? neighbourOf(cell.place, directionX, stepY) : undefined;

    async function moveTo(target: Cell, anchorAt: number) {
      const [anchor] = anchorAt < 0 || board.isSorted() ? [] : await target.loadRange(anchorAt, anchorAt);
      await board.move(entry, target.place, anchor);
      screen.showCard(target.place, Math.max(0, target.positionOf(entry.uuid)), entry.uuid);
    }
    if (neighbour) {
      const target = board.cellAt(neighbour);
      await target.loadRange(0, 0);
      return moveTo(target, stepY < 0 ? target.count() - 1 : -1);
    }
    // In a sorted board the person cannot move a card within its column.
    if (to !== position && !board.isSorted()) await moveTo(cell, directionY > 0 ? to : to - 1);
  }

  const handle = (work: (action: Action) => Promise<void>) => (action: Action, event: KeyboardEvent) => {
    event.preventDefault();
    run(() => work(action));
  };

  return {
    SELECT: handle(moveSelection),
    SELECT_SECTION: handle(moveToSection),
    REORDER: handle(async action => {
      const isSingle = !selections.getSelectAllFlag(key) && selections.countSelectedListEntries(key) === 1;
      if (isSingle && mayInList(list(), 'updateListEntries')) await reorder(action);
    }),
  };
}
