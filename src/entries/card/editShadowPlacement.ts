import type { Size } from '@/shell/dom/useObserveSize';

export type Box = Size & { left: number; top: number };

const MARGIN = 15;
const GAP = 5;
const LEAST_WIDTH = 200;

const within = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most));

/** The lifted card lies where the original does, but wholly on the screen. */
export function placeLiftedCard(card: Box, screen: Size): Box {
  const width = Math.max(LEAST_WIDTH, Math.min(card.width, screen.width - 2 * MARGIN));
  const height = Math.min(card.height, screen.height - 2 * MARGIN);
  return {
    left: within(card.left, MARGIN, screen.width - width),
    top: within(card.top, MARGIN, screen.height - height - MARGIN),
    width,
    height,
  };
}

/** The actions stand beside the card if there is room. Otherwise they stand above or below its right end. */
export function placeActions(card: Box, actions: Size, screen: Size): { left: number; top: number } {
  const [right, bottom] = [card.left + card.width, card.top + card.height];
  const onScreen = (top: number) => within(top, GAP, screen.height - actions.height - GAP);
  if (right + actions.width + GAP < screen.width) {
    const fitsBelow = card.top + actions.height + GAP < screen.height;
    return { left: right + GAP, top: onScreen(fitsBelow ? card.top : bottom - actions.height) };
  }
  const above = card.top - actions.height - GAP;
  return { left: right - actions.width, top: onScreen(above > 0 ? above : bottom + GAP) };
}
