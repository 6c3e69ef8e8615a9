import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { startApp } from './testing/startApp';

const controlRoles =
  /^(button|link|checkbox|radio|switch|slider|spinbutton|textbox|searchbox|tab|option|menuitem.*|(alert)?dialog)$/;

/** By address: what shows that the page has come, and the rows whose dialogs are looked at too. */
const pages = {
  'voxnik-ui-list': { landmark: 'Personal', openers: ['Dialog selection with icons and subtitles'] },
  'voxnik-ui-controls': { landmark: 'Row 1', openers: [/^Choose a color/] },
  'voxnik-ui-dialog': {
    landmark: 'Choose a mode',
    openers: [
      'Modal (Master Details)',
      'Action Sheet',
      'Edit',
      'Prompt',
      'Choose in a dropdown',
      'Dockable innerLeft',
      'Apps',
      'Pitch for the to-do app',
      'Offline storage',
      'Integrate Resources',
    ],
  },
  icons: { landmark: 'warning', openers: [] },
};

/** As the browser tells them to a screen reader. */
async function namelessControls(page: Page) {
  const browser = await page.context().newCDPSession(page);
  const { nodes } = await browser.send('Accessibility.getFullAXTree');
  const controls = nodes.filter(({ ignored, role }) => !ignored && controlRoles.test(role?.value));
  expect(controls).not.toEqual([]);
  const markup = controls
    .filter(({ name }) => !name?.value.trim())
    .map(({ backendDOMNodeId }) => browser.send('DOM.getOuterHTML', { backendNodeId: backendDOMNodeId }));
  return (await Promise.all(markup)).map(({ outerHTML }) => outerHTML);
}

test.each(['desktop', 'phone'] as const)('the gallery opens on a %s, and every control has a name', async kind => {
  const { server, open } = await startApp();
  const { page } = await open({ kind, as: await server.register('Ann'), reducedMotion: 'reduce' });

  for (const [address, { landmark, openers }] of Object.entries(pages)) {
    await page.goto(`/debug/${address}`);
    await page.getByText(landmark, { exact: true }).waitFor();
    expect(await namelessControls(page), address).toEqual([]);

    for (const name of openers) {
      await page.getByRole('button', { name, exact: true }).click();
      await page.locator('.voxnik-ui-dialog-backdrop').waitFor();
      expect(await namelessControls(page), String(name)).toEqual([]);
      await page.keyboard.press('Escape');
      await page.locator('.voxnik-ui-dialog-backdrop').waitFor({ state: 'detached' });
    }
  }
});
