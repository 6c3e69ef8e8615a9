import type { ShortcutScopeName } from '@/shell/input/shortcutsByView';

/** Filled from the table of view types, with those that this build can show. */
export const viewShortcutScopes = new Set<ShortcutScopeName>();
