import type { KeyAccess } from './listenForKeys';
import type { ShortcutScopeName } from './shortcutsByView';
import { useKeys } from './useKeys';
import { VoxnikShortcutLogic, type ShortcutHandlers, type ShortcutOptions } from './VoxnikShortcutLogic';

/**
 * Takes the keys of a shortcut scope while the component lives. With null as the scope it takes none, but keeps its
 * place on the key-listener stack.
 */
export function useShortcuts<Name extends ShortcutScopeName>(
  scope: Name | null | (() => Name | null),
  handlers: ShortcutHandlers<Name>,
  options?: ShortcutOptions & { isActive?: boolean },
): KeyAccess {
  return useKeys({ ...VoxnikShortcutLogic(scope, handlers, options), isActive: options?.isActive });
}
