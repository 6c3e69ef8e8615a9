import { EventKeyCodes, keyCodeOf } from './EventKeyCodes';

/** As many items as one page of the view shows. */
export const AMOUNT_ONE_PAGE = 'AMOUNT_ONE_PAGE';
export const AMOUNT_AS_MUCH_AS_POSSIBLE = 'AMOUNT_AS_MUCH_AS_POSSIBLE';

export type Step = -1 | 1;
export type Heading = 'left' | 'right' | 'up' | 'down';

/** One key combination, with what it tells the action's handler. */
export interface ShortcutVariant<Direction = Step | Heading> {
  keyCode?: number;
  /** In place of a code, for characters whose key depends on the layout. */
  key?: string;
  ctrl?: boolean;
  meta?: boolean;
  alt?: boolean;
  shift?: boolean;
  direction?: Direction;
  directionX?: Step | 0;
  directionY?: Step | 0;
  amount?: number | typeof AMOUNT_ONE_PAGE | typeof AMOUNT_AS_MUCH_AS_POSSIBLE;
  extend?: boolean;
  tabBehavior?: boolean;
  allowBulkAction?: boolean;
  createNew?: boolean;
  asSibling?: boolean;
  zoom?: 'in' | 'out';
}

export function matchesVariant(variant: ShortcutVariant, event: KeyboardEvent): boolean {
  if (!variant.alt !== !event.altKey || !variant.meta !== !event.metaKey || !variant.ctrl !== !event.ctrlKey)
    return false;
  // Shift is not compared: some keyboard layouts need it to type the character.
  if (variant.key) return variant.key === event.key;
  return variant.keyCode === keyCodeOf(event) && !variant.shift === !event.shiftKey;
}

export function getReadableKeysFromVariant({ meta, ctrl, alt, shift, key, keyCode }: ShortcutVariant): string[] {
  const name = key ?? Object.entries(EventKeyCodes).find(([, code]) => code === keyCode)?.[0] ?? 'Unknown';
  return [meta && 'Cmd', ctrl && 'Ctrl', alt && 'Alt', shift && 'Shift', name].filter(cap => typeof cap === 'string');
}
