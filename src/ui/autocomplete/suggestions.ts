export interface Suggestion {
  /** What the menu shows. */
  key: string;
  /** What is written into the text. */
  value: string;
}

const MOST_ROWS = 25;

export function matchingSuggestions(items: readonly Suggestion[], query: string): Suggestion[] {
  const contains = (text: string) => text.toLocaleLowerCase().includes(query.toLocaleLowerCase());
  return items.filter(({ key, value }) => contains(key) || contains(value)).slice(0, MOST_ROWS);
}

export const beginsWord = (text: string, position: number) => !/\S/.test(text[position - 1] ?? '');

/** The trigger has just been typed at the end of the text, and not as part of a word such as a mail address. */
export const endsWithTrigger = (text: string, caret: number, trigger: string) =>
  text[caret - 1] === trigger && beginsWord(text, caret - 1) && !text.slice(caret).trim();

/** What has been typed behind the trigger; null once the trigger is gone or its word has ended. */
export function queryAt(text: string, caret: number, trigger: string, triggerPosition: number): string | null {
  const query = text.slice(triggerPosition + 1, caret);
  return text[triggerPosition] === trigger && caret > triggerPosition && !/\s/.test(query) ? query : null;
}

interface Size {
  width: number;
  height: number;
}

const LINE = 20;
const MARGIN = 15;

/**
 * Places the menu below the caret, or above it where the window ends. Its left edge is at the caret, or else its right.
 */
export function menuPlacement(caret: { left: number; top: number }, menu: Size, view: Size) {
  const fitsRight = caret.left + menu.width + MARGIN < view.width;
  const fitsBelow = caret.top + LINE + menu.height < view.height;
  return {
    left: Math.max(0, fitsRight ? caret.left : caret.left - menu.width),
    top: fitsBelow ? caret.top + LINE : Math.max(0, caret.top - menu.height - 4),
  };
}
