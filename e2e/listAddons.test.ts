/*
 * Adds, sets up and removes add-ons on a sample list in one long run, in which each part builds on
 * the state left by the one before. Settings are changed in dialogs, and the effect is read
 * elsewhere: from the ticks and colours of the cards, and from the calendar address, which is
 * fetched outside the browser.
 */
import { expect, test } from 'vitest';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { startApp } from './testing/startApp';

test("a list's entries get ticks and colours from its labels, and its dates go to other calendars", async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const account = await server.register('Ann', { appType: 'base' });
  const { list } = addGeneralSample(server.context, account.user.id);
  const ann = await open({ as: account, site: 'base', path: `/c/${list.shortId}` });
  const { named, press, card, page } = ann;
  const enable = async (name: string) => {
    await press('Enable');
    await named('button', `Add: ${name}`).waitFor({ state: 'detached' });
  };
  // The row goes into a pattern, so callers escape its brackets; it is anchored at the start
  // alone, as the name may go on. Waiting for the option to vanish keeps the next press from
  // meeting an open menu.
  const choose = async (row: string, option: string) => {
    await press(new RegExp(`^${row}`));
    await named('option', option).click();
    await named('option', option).waitFor({ state: 'detached' });
  };
  // Returns the poll without awaiting it, so the caller adds what is expected.
  const isTicked = (title: string) => expect.poll(() => card(title).getByRole('checkbox').isChecked());

  await press('Relaunch');
  await press('Manage Add-Ons');
  await press('Add: Task List');
  await enable('Task List');
  await isTicked('Agree on the site map').toBe(true);
  await press(/^Task List When/);
  await choose('Done \\(checked\\)', 'To do');
  // Now the two labels have changed places.
  await press('Add-Ons');
  await isTicked('Go live').toBe(true);
  await isTicked('Agree on the site map').toBe(false);

  // The field's own page marks the two, leads to the same choice and follows it.
  await press('Fields');
  await press('Status');
  await press('To-Do');
  await choose('To do \\(unchecked\\)', 'Doing');
  await press('Save');
  const todoLabel = page.locator('.voxnik-ui-list__row', { has: named('button', 'To-Do') }).getByRole('textbox');
  await expect.poll(() => todoLabel.inputValue()).toBe('Doing');
  await press('Manage Add-Ons');

  await press('Add: Colored Items');
  await enable('Colored Items');
  const colourOf = (title: string) => card(title).evaluate(each => getComputedStyle(each).backgroundColor);
  expect(await colourOf('Write the About page')).not.toBe(await colourOf('Build the contact form'));

  const link = () => page.getByLabel('iCal link').last().inputValue();
  // A calendar app is no browser, and knows no name like "base.localhost".
  const calendar = async (address: string) => {
    const answer = await fetch(address);
    // A refused address gives its status number, such as 404, and a good one all matches, so the
    // entry must be there exactly once.
    return answer.ok ? (await answer.text()).match(/SUMMARY:Go live/g) : answer.status;
  };
  await press('Add: iCalendar Subscription');
  const first = await link();
  // The address is shown before the add-on is enabled, but does not answer yet.
  expect(await calendar(first)).toBe(404);
  await enable('iCalendar Subscription');
  await expect.poll(() => calendar(first)).toEqual(['SUMMARY:Go live']);
  await press(/^iCalendar Subscription One/);
  await press('Reset link');
  await ann.answer('Reset');
  // The reset has to end the old address; the new one is read from the field afterwards.
  await expect.poll(() => calendar(first)).toBe(404);
  expect(await calendar(await link())).toEqual(['SUMMARY:Go live']);

  await press('Remove Add-On');
  await ann.answer('Remove');
  await named('button', 'Add: iCalendar Subscription').waitFor();
  await press('Fields');
  await press('Status');
  await press('To-Do');
  await press('Remove Add-On');
  await ann.answer('Remove');
  await named('button', 'To-Do').waitFor({ state: 'detached' });
  await card('Go live').getByRole('checkbox').waitFor({ state: 'detached' });
});
