import type { RefObject } from 'preact';
import { useLayoutEffect } from 'preact/hooks';
import { DAY } from '@/shared/dates/zonedTime';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import { listenForKeys } from '@/shell/input/listenForKeys';
import { Scope } from '@/shell/Scope';
import { nextFrame } from '@/shell/timing/nextFrame';
import { createEdgeScrolling } from '@/ui/drag/createEdgeScrolling';
import { createMirror } from '@/ui/drag/createMirror';
import { followPress, isPointerHeld, type PressedDrag } from '@/ui/drag/followPress';
import { dayOfKey, type Day } from './calendarDays';
import { DATE_ATTRIBUTE, dropZoneOf, HOVERED_TARGET } from './calendarDrag';
import type { Calendar } from './createCalendar';
import type { TimeSpan } from './TimeSpan';

const SPAN = '.voxnik-calendar-time-span';
const HOVERED_SPAN = 'voxnik-calendar-time-span--hovered';

const daysByKey: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -7, ArrowDown: 7 };

const dayOf = (cell: Element | undefined) => dayOfKey(cell?.getAttribute(DATE_ATTRIBUTE) ?? '');

/** A long span lies over the days after its first, so the day cannot be found through the span's element. */
const dayAt = ({ clientX, clientY }: PointerEvent) =>
  dayOf(document.elementsFromPoint(clientX, clientY).find(element => element.hasAttribute(DATE_ATTRIBUTE)));

interface Grabbed {
  calendar: Calendar;
  span: TimeSpan;
  element: HTMLElement;
  body: HTMLElement;
  press: PointerEvent;
  /** The one that was pressed. */
  day: Day;
}

/** Drags a span that may last several days: the day at which it was grabbed is dropped on the day under the pointer. */
function runDrag(scope: Scope, { calendar, span, element, body, press, day }: Grabbed): PressedDrag {
  const dropZone = `.${dropZoneOf(span.entry.listId)}`;
  const mirror = createMirror(scope, element, body);
  const scrollEdges = createEdgeScrolling(scope);
  let pointer = { x: press.clientX, y: press.clientY };
  let target: Element | undefined;

  function setTarget(next: Element | undefined) {
    target?.classList.remove(HOVERED_TARGET);
    next?.classList.add(HOVERED_TARGET);
    target = next;
  }

  // Checked in every frame and not only on pointer moves, because the calendar scrolls under a resting pointer.
  let stopFrames = nextFrame(function onFrame() {
    stopFrames = nextFrame(onFrame);
    const hit = document.elementFromPoint(pointer.x, pointer.y);
    setTarget(hit?.closest(`[${DATE_ATTRIBUTE}], ${dropZone}`) ?? undefined);
    mirror.show({ x: pointer.x - press.clientX, y: pointer.y - press.clientY }, pointer, false);
    scrollEdges(hit, pointer);
  });
  scope.add(() => {
    stopFrames();
    setTarget(undefined);
    document.documentElement.classList.remove('voxnik-ui-dragging');
  });
  document.documentElement.classList.add('voxnik-ui-dragging');
  listenForKeys(scope, { onKey: event => event.key === 'Escape' && scope.destroy() });

  return {
    move: point => void (pointer = point),
    cancel: () => scope.destroy(),
    drop() {
      if (scope.isDestroyed) return;
      const end = target;
      scope.destroy();
      if (end?.matches(dropZone)) void calendar.move(span, 'clear');
      else if (end) void calendar.move(span, { days: (dayOf(end) - day) / DAY });
    },
  };
}

/**
 * Lets the person move spans with the mouse, or with Alt and the arrow keys. A span may consist of several pieces,
 * which are all highlighted when one of them is under the pointer.
 */
export function useSpanMoves(calendar: Calendar, body: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    const scope = new Scope();
    const root = body.current!;
    const piecesOf = (key: string) => root.querySelectorAll(`${SPAN}[time-span="${CSS.escape(key)}"]`);

    const spanWith = (key: string | null | undefined) => calendar.content$.getValue()?.spans.get(key ?? '');

    function find(event: Event) {
      const element = (event.target as Element).closest<HTMLElement>(SPAN);
      const span = spanWith(element?.getAttribute('time-span'));
      return element && span ? { element, span } : undefined;
    }

    function onPress(press: PointerEvent) {
      if (press.button !== 0 || !press.isPrimary || isPointerHeld()) return;
      const found = find(press);
      if (!found || !calendar.mayMove(found.span) || (press.target as Element).closest('textarea, :read-write')) return;
      const day = dayAt(press);
      const gesture = scope.child();
      followPress(gesture, press, found.element, {
        mayHold: () => true,
        start: () => runDrag(gesture.child(), { calendar, ...found, body: root, press, day }),
      });
    }

    // The key of the span that is being moved by keyboard. The move removes its focused element and draws another on
    // the new day. Until that is there, the calendar's root holds the focus, and further keys wait for the move.
    let moving: string | undefined;
    let moves = Promise.resolve();

    async function onKey(event: KeyboardEvent) {
      const days = event.altKey && !event.defaultPrevented ? daysByKey[event.key] : undefined;
      const span = event.target === root ? spanWith(moving) : find(event)?.span;
      if (!days || !span || (event.target as Element).closest('textarea, :read-write')) return;
      event.preventDefault();
      event.stopPropagation();
      if (!calendar.mayMove(span)) return;
      const { key } = span;
      moving = key;
      root.focus({ preventScroll: true });
      const own = (moves = moves.then(() => calendar.move(spanWith(key) ?? span, { days })));
      await own;
      nextFrame(() => {
        if (own === moves && document.activeElement === root)
          piecesOf(key)[0]?.querySelector<HTMLElement>('a')?.focus();
      });
    }

    /** Looks for all that is highlighted: nothing tells that the pointer left a piece which a move has removed. */
    function highlight(key?: string) {
      for (const piece of root.querySelectorAll(`.${HOVERED_SPAN}`)) piece.classList.remove(HOVERED_SPAN);
      if (key) for (const piece of piecesOf(key)) piece.classList.add(HOVERED_SPAN);
    }

    scope.add(listen(root, 'keydown', event => void onKey(event)));
    if (!voxnikIsOnMobile) {
      scope.add(listen(root, 'pointerdown', onPress));
      scope.add(listen(root, 'pointerover', event => highlight(find(event)?.span.key)));
      scope.add(listen(root, 'pointerleave', () => highlight()));
    }
    return () => scope.destroy();
  }, [calendar]);
}
