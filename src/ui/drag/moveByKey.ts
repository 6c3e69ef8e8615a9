import { t } from '@/localization/t';
import { nextFrame } from '@/shell/timing/nextFrame';
import type { DragGroup } from './DragGroup';
import type { Grabbed, Place } from './dragTypes';
import { itemAttribute, itemElements } from './drawnItems';

const FOCUSABLE = 'a[href], button, input, [tabindex]';
const steps: Record<string, Record<string, number | undefined>> = {
  vertical: { ArrowUp: -1, ArrowDown: 1 },
  horizontal: { ArrowLeft: -1, ArrowRight: 1 },
  grid: { ArrowUp: -1, ArrowLeft: -1, ArrowDown: 1, ArrowRight: 1 },
};
const ends: Record<string, number | undefined> = { Home: -1, End: 1 };

let liveRegion: HTMLElement | undefined;

function announce(text: string) {
  liveRegion ??= Object.assign(document.createElement('div'), { className: 'voxnik-visually-hidden', role: 'status' });
  if (!liveRegion.isConnected) document.body.append(liveRegion);
  // Screen readers only announce what changes in a live region after it was added to the page.
  nextFrame(() => liveRegion?.replaceChildren(text));
}

/** The places after or before `from`, nearest first, and then those in the next containers on the page. */
function* placesFrom<Item, Id>(group: DragGroup<Item, Id>, from: Place<Item, Id>, step: number) {
  const containers = [...group.containers]
    .filter(({ element }) => element.checkVisibility())
    .sort((a, b) => (a.element.compareDocumentPosition(b.element) & Node.DOCUMENT_POSITION_FOLLOWING ? -step : step));
  for (const container of containers.slice(containers.indexOf(from.container))) {
    const isSource = container === from.container;
    const last = container.state.current.items.length - (isSource ? 1 : 0);
    const first = isSource ? from.index + step : step > 0 ? 0 : last;
    for (let index = first; index >= 0 && index <= last; index += step) yield { container, index };
  }
}

/** The places of the item's own container, from its start or its end towards the item. */
function* placesFromEnd<Item, Id>({ container, index: own }: Place<Item, Id>, step: number) {
  for (let index = step > 0 ? container.state.current.items.length - 1 : 0; index !== own; index -= step)
    yield { container, index };
}

/** Alt with an arrow moves the focused item to the next place that takes it, Alt with Home or End to the furthest. */
export function moveByKey<Item, Id>(
  group: DragGroup<Item, Id>,
  grabbed: Grabbed<Item, Id>,
  event: KeyboardEvent,
): void {
  const { item, element, from } = grabbed;
  const { name, keyOf, direction = 'vertical' } = group.options;
  const step = steps[direction]?.[event.key];
  const end = ends[event.key];
  if ((!step && !end) || event.ctrlKey || event.metaKey || event.shiftKey) return;
  event.preventDefault();
  event.stopPropagation();

  for (const to of step ? placesFrom(group, from, step) : placesFromEnd(from, end!)) {
    if (!group.accepts(item, from, to)) continue;
    const controls = (root: HTMLElement) => [root, ...root.querySelectorAll<HTMLElement>(FOCUSABLE)];
    const focused = controls(element).indexOf(event.target as HTMLElement);
    const total = to.container.state.current.items.length + (to.container === from.container ? 0 : 1);
    void group.drop(item, from, to);
    announce(t('DRAG_AND_DROP.MOVED_TO_POSITION', { position: to.index + 1, total }));

    // In another container the item has a new element.
    nextFrame(() => {
      const moved = itemElements(to.container.element, name).find(
        other => other.getAttribute(itemAttribute(name)) === String(keyOf(item)),
      );
      if (!moved) return;
      if (document.activeElement === document.body) controls(moved)[focused]?.focus({ preventScroll: true });
      const reveal = () => moved.scrollIntoView({ block: 'nearest' });
      Promise.allSettled(moved.getAnimations().map(({ finished }) => finished)).then(reveal, console.error);
    });
    return;
  }
}
