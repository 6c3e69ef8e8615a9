import type { KeyListenerOptions } from './listenForKeys';
import { matchShortcut, type ShortcutAction, type ShortcutActionType } from './matchShortcut';
import type { ShortcutScopeName } from './shortcutsByView';

/** A handler prevents the default of the keys that it consumes. */
export type ShortcutHandlers<Name extends ShortcutScopeName> = {
  [Type in ShortcutActionType<Name>]?: (action: ShortcutAction<Name>, event: KeyboardEvent) => void;
};

export interface ShortcutOptions {
  /** Only needed when others ask the stack for "shortcuts-" and this id. */
  accessId?: string | number;
  /** False claims every key, so that nothing below sees any. By default only the scope's own keys are claimed. */
  shouldPropagateEventsFurther?: boolean | ((event: KeyboardEvent) => boolean);
}

/** Makes a key listener of a shortcut scope: `listenForKeys(scope, VoxnikShortcutLogic('globalScope', { … }))`. */
export function VoxnikShortcutLogic<Name extends ShortcutScopeName>(
  scope: Name | null | (() => Name | null),
  handlers: ShortcutHandlers<Name>,
  { accessId, shouldPropagateEventsFurther: propagates = true }: ShortcutOptions = {},
): KeyListenerOptions {
  function actionOf(event: KeyboardEvent) {
    const name = typeof scope === 'function' ? scope() : scope;
    return name === null ? undefined : matchShortcut(name, event);
  }

  return {
    identifier: accessId === undefined ? undefined : `shortcuts-${accessId}`,
    accepts: event => !(typeof propagates === 'function' ? propagates(event) : propagates) || !!actionOf(event),
    onKey(event) {
      const action = actionOf(event);
      if (action) handlers[action.type]?.(action, event);
    },
  };
}
