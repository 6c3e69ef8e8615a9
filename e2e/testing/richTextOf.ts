import type { Screen } from './screenOf';

/** The open task's notes, and their large editor. */
export function richTextOf(screen: Screen) {
  const { page, named, press } = screen;
  const notes = page.locator('.voxnik-control-textfield').filter({ has: page.getByRole('button', { name: 'Notes' }) });
  const dialog = page.locator('.voxnik-rich-text-dialog');
  const editor = named('textbox', 'Notes');

  return {
    notes,
    dialog,
    editor,
    shown: notes.locator('.voxnik-rich-text:not([contenteditable])'),
    isWriting: () => screen.hasFocusOn(editor),

    async enlarge() {
      await named('button', 'Toggle fullscreen', notes).click();
      await screen.hasFocusOn(dialog.getByRole('textbox'));
    },

    async chooseType(name: 'Plain' | 'HTML' | 'Markdown') {
      await press(/^Editor Type: /);
      await named('option', name).click();
    },

    async insertFromApp(kind: 'Files' | 'Tasks' | 'Lists') {
      await press('Insert from Voxnik');
      await named('button', kind, screen.dialog).click();
    },

    async save() {
      await press('Save');
      await dialog.waitFor({ state: 'detached' });
    },
  };
}
