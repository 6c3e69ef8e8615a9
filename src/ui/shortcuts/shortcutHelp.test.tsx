import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { loadLaterTexts } from '@/localization/textTables';
import { shortcutTable } from '@/shell/input/shortcutsByView';
import { mountWithDialogs } from '../dialogs/testing/mountWithDialogs';
import { createShortcutHelp } from './createShortcutHelp';
import { findShortcuts } from './findShortcuts';

const table = shortcutTable(false);

test.each([
  ['ctrl+k', 'globalScope', 1],
  ['k ctrl', 'globalScope', undefined],
  ['+', 'globalScope', undefined],
  ['', 'globalScope', table.globalScope.shortcuts.length],
  ['ZOOM', 'mindmapViewShortcutScopeV2', 1],
  ['mind', 'mindmapViewShortcutScopeV2', table.mindmapViewShortcutScopeV2.shortcuts.length],
])('"%s" leaves of %s: %s', async (query, scope, count) => {
  await loadLaterTexts();
  expect(findShortcuts(table, query).find(({ key }) => key === scope)?.shortcuts.length).toBe(count);
});

test('the help opens once; Enter leaves it open, and Esc clears the search before it closes it', async () => {
  await mountWithDialogs(null);
  const help = createShortcutHelp();
  help.openExplanationModal();
  help.openExplanationModal();
  await expect.element(page.getByRole('searchbox')).toHaveFocus();
  await userEvent.keyboard('qqq{Enter}');
  await expect.element(page.getByText('No shortcuts found')).toBeVisible();
  await userEvent.keyboard('{Escape}');
  await expect.element(page.getByRole('searchbox')).toHaveValue('');
  await userEvent.keyboard('{Escape}');
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument();
});
