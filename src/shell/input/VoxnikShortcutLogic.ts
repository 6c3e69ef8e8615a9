import type { KeyListenerOptions } from './listenForKeys';
import { matchShortcut, type ShortcutAction, type ShortcutActionType } from './matchShortcut';
import type { ShortcutScopeName } from './shortcutsByView';

/** A handler prevents the default of the keys that it consumes. Keys without a handler are left to others. */
export type ShortcutHandlers<Name extends ShortcutScopeName> = {
  [Type in ShortcutActionType<Name>]?: (action: ShortcutAction<Name>, event: KeyboardEvent) => void;
};

export interface ShortcutOptions {
  /** Only needed when others ask the stack for "shortcuts-" and this id. */
  accessId?: string | number;
  /** False claims every key, so that nothing below sees any. By default only the scope's own keys are claimed. */
  shouldPropagateEventsFurther?: boolean | ((event: KeyboardEvent) => boolean);
  /** True for a focused button or link whose Enter belongs to the shortcuts. By default, Enter presses it. */
  takesPressOf?(control: Element): boolean;
}

/** Makes a key listener of a shortcut scope: `listenForKeys(scope, VoxnikShortcutLogic('globalScope', { … }))`. */
export function VoxnikShortcutLogic<Name extends ShortcutScopeName>(
  scope: Name | null | (() => Name | null),
  handlers: ShortcutHandlers<Name>,
  { accessId, shouldPropagateEventsFurther: propagates = true, takesPressOf }: ShortcutOptions = {},
): KeyListenerOptions {
  function taskOf(event: KeyboardEvent) {
    const name = typeof scope === 'function' ? scope() : scope;
    const action = name === null ? undefined : matchShortcut(name, event, takesPressOf);
    const handler = action && handlers[action.type];
    return handler && (() => handler(action, event));
  }

  return {
    identifier: accessId === undefined ? undefined : `shortcuts-${accessId}`,
    accepts: event => !(typeof propagates === 'function' ? propagates(event) : propagates) || !!taskOf(event),
    onKey: event => taskOf(event)?.(),
  };
}
