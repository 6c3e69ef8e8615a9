import type { ShortcutScopeName } from '@/shell/input/shortcutsByView';

/** Of the views that this app offers, which adds them here. */
export const viewShortcutScopes = new Set<ShortcutScopeName>();
