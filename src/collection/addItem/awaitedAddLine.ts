import { listen } from '@/shell/dom/listen';
import { Scope } from '@/shell/Scope';

let awaited: { listId: number; typed: string[]; scope: Scope } | undefined;

const isTyping = ({ key, ctrlKey, metaKey }: KeyboardEvent) =>
  !ctrlKey && !metaKey && (key.length === 1 || key === 'Backspace' || key === 'Enter');

/**
 * To be called before a list is opened whose add line is to get the focus. What is typed until that appears is kept for
 * it and reaches nothing else. Tab, Esc, a press of the pointer or the returned function cancels this.
 */
export function awaitAddLine(listId: number): () => void {
  awaited?.scope.destroy();
  const { scope, typed } = (awaited = { listId, typed: [] as string[], scope: new Scope() });
  const callOff = () => scope.destroy();

  function onKey(event: KeyboardEvent) {
    if (event.key === 'Tab' || event.key === 'Escape') return callOff();
    if (!isTyping(event)) return;
    event.preventDefault();
    event.stopPropagation();
    if (event.key === 'Backspace') typed.pop();
    else if (event.key !== 'Enter') typed.push(event.key);
  }

  scope.add(() => (awaited = undefined));
  scope.add(listen(window, 'keydown', onKey, { capture: true }));
  scope.add(listen(window, 'pointerdown', callOff, { capture: true }));
  return callOff;
}

/** To be called when an add line has appeared. Returns what was typed for it, or undefined if it was not awaited. */
export function takeTypedAhead(listId: number): string | undefined {
  if (awaited?.listId !== listId) return undefined;
  const { typed, scope } = awaited;
  scope.destroy();
  return typed.join('');
}
