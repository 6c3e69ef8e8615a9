import { listen } from '../dom/listen';
import { Scope } from '../Scope';
import { nextFrame } from '../timing/nextFrame';
import { isComposing } from './EventKeyCodes';
import { inKeyLayer, topKeyLayer } from './keyListenerStack';
import { listenForKeys, type KeyAccess } from './listenForKeys';

/** In ms. The code of the screen with the field may have to be fetched first. */
const LONGEST_WAIT = 5000;
/** In ms. After such a pause, the next key is no longer meant for a text that somebody was writing. */
const PAUSE = 1000;

const keptKeys = /^(.|Backspace|Delete|Enter|Tab|Arrow\w+)$/u;
const textKeys = /^(\S|Backspace|Delete)$/u;
/** What people press in the middle of a line. */
const writingKeys = /^(.|Backspace|Delete|ArrowLeft|ArrowRight)$/u;

/** A selector for the field that is awaited now, and whether somebody goes on in it. */
let awaited: { fields: string; isContinued: boolean } | undefined;
/** The keys that were pressed and are not done yet. */
let keys: KeyboardEvent[] = [];
/** Lives while a field is awaited, and until the last key is done. */
let keeping: Scope | undefined;
/** The length of the text that the field has got so far. */
let typedLength = 0;
/** When somebody last went on writing although the field was not there. */
let lastWritten = -Infinity;

function keep(event: KeyboardEvent, access: KeyAccess) {
  // The keys that are done late pass here too. A dialog that opens meanwhile gets its own.
  if (!event.isTrusted || isComposing(event) || (awaited && !access.hasKeyListenerAccess(event))) return;
  const { key, ctrlKey, altKey, metaKey, repeat } = event;
  if (key === 'Escape') return keeping?.destroy();
  // Ctrl and Alt together write a letter.
  if (metaKey || (ctrlKey && !(altKey && key.length === 1)) || !keptKeys.test(key)) return;
  event.preventDefault();
  event.stopPropagation();
  if (writingKeys.test(key)) lastWritten = performance.now();
  if (!repeat || textKeys.test(key)) keys.push(event);
}

const caretSteps: Record<string, [direction: string, granularity: string]> = {
  ArrowLeft: ['left', 'character'],
  ArrowRight: ['right', 'character'],
  ArrowUp: ['backward', 'line'],
  ArrowDown: ['forward', 'line'],
};

/** What the browser does with a key in a text field, but not with one that comes from a script. */
function editWith({ key, shiftKey }: KeyboardEvent, field: HTMLElement) {
  if (key in caretSteps) getSelection()?.modify(shiftKey ? 'extend' : 'move', ...caretSteps[key]!);
  else if (key === 'Tab') field.blur();
  else if (key === 'Enter') document.execCommand('insertLineBreak');
  else if (key === 'Backspace') document.execCommand('delete');
  else if (key === 'Delete') document.execCommand('forwardDelete');
  else document.execCommand('insertText', false, key);
}

function doKeys() {
  while (!awaited) {
    const event = keys.shift();
    if (!event) return keeping?.destroy();
    const { key } = event;
    // Enter before any text does not end an edit that has hardly begun.
    if (key === 'Enter' && typedLength === 0) continue;
    // Outside a text, this key archives. That is never done late.
    if (key === 'Delete' && !document.activeElement?.matches(':read-write')) continue;
    const isLeftToBrowser = (document.activeElement ?? document).dispatchEvent(new KeyboardEvent('keydown', event));
    const field = document.activeElement;
    if (isLeftToBrowser && field instanceof HTMLElement && field.matches(':read-write')) editWith(event, field);
    if (key === 'Backspace') typedLength = Math.max(0, typedLength - 1);
    else if (key !== 'Delete') typedLength++;
    // The next key finds the page as this one has left it.
    if (!textKeys.test(key)) return void setTimeout(doKeys);
  }
}

function take(field: HTMLElement) {
  if (!awaited || document.activeElement !== field || !field.matches(awaited.fields)) return;
  const { isContinued } = awaited;
  awaited = undefined;
  typedLength = isContinued ? Infinity : 0;
  getSelection()?.selectAllChildren(field);
  if (isContinued) getSelection()?.collapseToEnd();
  doKeys();
}

/** Not in the field that is awaited, which has not come, nor in another one. */
const isWriting = () => performance.now() - lastWritten < PAUSE && !document.activeElement?.matches(':read-write');

function startKeeping() {
  const scope = (keeping = new Scope());
  scope.add(() => {
    keeping = awaited = undefined;
    keys = [];
  });
  // Over all that is open or opens on the same screen, and below a dialog that opens later.
  const layer = topKeyLayer() + 0.5;
  const access = inKeyLayer(
    () => layer,
    () => listenForKeys(scope, { accepts: ({ isTrusted }) => isTrusted }),
  );
  scope.add(listen(window, 'keydown', event => keep(event, access), { capture: true }));
  scope.add(listen(window, 'pointerdown', () => scope.destroy(), { capture: true }));
  // The field still places its caret while it takes the focus.
  scope.add(listen(document, 'focusin', ({ target }) => queueMicrotask(() => take(target as HTMLElement))));
}

/**
 * To be called when a field is about to appear and get the focus, with a selector for it. People type on at once, and the
 * page would take that for shortcuts. So their keys are kept, and done in their order when the field is there; those that
 * come meanwhile go behind them. Esc, a press of the pointer or a field that does not come drops them. A text that
 * the field already holds is selected, so that typing replaces it. If the field takes the place of another in which
 * somebody was typing, `typed` is their text: they go on behind it, and a first Enter counts.
 */
export function awaitField(fields: string, typed?: string) {
  const own = (awaited = { fields, isContinued: typed !== undefined });
  if (!keeping) startKeeping();
  if (typed) lastWritten = performance.now();
  // Texts are saved without the blank at their end.
  if (/\s$/.test(typed ?? '')) keys.unshift(new KeyboardEvent('keydown', { key: ' ' }));

  return {
    /**
     * Waits for the field, and asks for it in each frame. Somebody who is writing has not noticed that it does not come:
     * their keys wait until they pause, since a later one could archive something.
     */
    async hasCome(ask?: () => void): Promise<void> {
      const latest = performance.now() + LONGEST_WAIT;
      while (awaited === own && (performance.now() < latest || isWriting())) {
        ask?.();
        await new Promise<void>(nextFrame);
      }
    },
    /**
     * To be called in each frame once it is known that the field will not come. The keys that were meant for it are
     * dropped: those up to the Enter that ends the text, or up to a pause. What follows is done.
     */
    giveUp() {
      const end = keys.findIndex(({ key }) => key === 'Enter');
      if (awaited !== own || (end < 0 && isWriting())) return;
      keys = end < 0 ? [] : keys.slice(end + 1);
      awaited = undefined;
      doKeys();
    },
    /** Whether letters are among the keys that wait. */
    hasText: () => keys.some(({ key }) => key.length === 1),
    end() {
      if (awaited === own) keeping?.destroy();
    },
  };
}

/** Without a field: whether any is awaited. */
export const isFieldAwaited = (field?: Element): boolean =>
  field ? !!awaited && field.matches(awaited.fields) : !!keeping;
