import { isKey } from '@/shell/input/EventKeyCodes';
import { matchShortcut, type ShortcutAction } from '@/shell/input/matchShortcut';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { CellEditor } from '@/controls/FieldType';

type Task<T = unknown> = () => Promise<T>;

interface Deeds {
  /** Undefined while no cell is edited. */
  editor(): CellEditor | undefined;
  accept: Task;
  abort: Task;
  act(action: ShortcutAction<'tableViewShortcutScope'>): Promise<unknown>;
  type(text: string): Promise<unknown>;
}

const isPrintable = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) =>
  key.length === 1 && !metaKey && ctrlKey === altKey;

/** By default an editor keeps every key except those that lead to another row. */
const keepsKey = (event: KeyboardEvent) => !isKey(event, 'UpArrow', 'DownArrow', 'Enter');

/**
 * Whether a key that has to wait could do anything. What it does is decided when its turn comes, since the keys before
 * it may begin or end an edit.
 */
const mayMeanSomething = (event: KeyboardEvent) =>
  isPrintable(event) ||
  !!matchShortcut('tableViewShortcutScope', event) ||
  !!matchShortcut('controlsInTableViewScope', event);

/**
 * Turns key presses into actions, one after another. A key that is pressed while an edit is being saved waits for that.
 */
export function createCellKeys({ editor, accept, abort, act, type }: Deeds) {
  let waiting = 0;
  let turn: Promise<unknown> = Promise.resolve();

  function inTurn<T>(task: Task<T>): Promise<T> {
    waiting++;
    const result = turn.then(task);
    turn = result.catch(() => {}).then(() => waiting--);
    return result;
  }
  const run = (task: Task) => void inTurn(task).catch(reportDialogFailure);

  function taskOf(event: KeyboardEvent): Task | undefined {
    const open = editor();
    if (open) {
      const ending = matchShortcut('controlsInTableViewScope', event)?.type;
      if (ending === 'ABORT_EDIT') return abort;
      if (!isKey(event, 'Tabulator') && (open.keepsKey ?? keepsKey)(event)) return;
      if (ending === 'ACCEPT_EDIT') return accept;
    }
    const action = matchShortcut('tableViewShortcutScope', event);
    return action && (() => act(action));
  }

  async function pressNow(event: KeyboardEvent): Promise<unknown> {
    const task = taskOf(event);
    if (task) return task();
    return isPrintable(event) ? type(event.key) : undefined;
  }

  return {
    isBusy: () => waiting > 0,
    inTurn,
    run,
    type: (text: string) => run(() => type(text)),
    takes: (event: KeyboardEvent): boolean => (waiting > 0 ? mayMeanSomething(event) : !!editor() || !!taskOf(event)),
    press(event: KeyboardEvent): void {
      if (waiting > 0 ? !mayMeanSomething(event) : !taskOf(event)) return;
      event.preventDefault();
      run(() => pressNow(event));
    },
  };
}
