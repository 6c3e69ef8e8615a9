import type { ShortcutScopeName } from '@/shell/input/shortcutsByView';

/** The scopes of the views that this app offers. The app adds them when it starts. */
export const viewShortcutScopes = new Set<ShortcutScopeName>();
