import { test } from 'vitest';
import { DAY } from '@/shared/dates/zonedTime';
import { valueKey } from '@/shared/records/entry';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { addSampleGantt } from '../server/sample/addSampleGantt';
import { ganttOf } from './testing/ganttOf';
import { startApp } from './testing/startApp';

test('two people shift, stretch, link and nest what they plan, one of them without a connection', async () => {
  const { server, open } = await startApp();
  const accounts = {
    ann: await server.register('Ann', { appType: 'base' }),
    bob: await server.register('Bob', { appType: 'base' }),
  };
  const { folder } = addGeneralSample(server.context, accounts.ann.id, [accounts.bob.id]);
  const { list, fields } = addSampleGantt(server.context, accounts.ann.id, folder.id);
  const call = await accounts.ann.call('POST lists/:listAllId/entries', {
    params: { listAllId: list.id },
    body: {
      [valueKey(fields.title, 'text')]: 'Call the printer',
      [valueKey(fields.tree, 'connected')]: true,
      [valueKey(fields.date, 'date')]: new Date().toISOString(),
      [valueKey(fields.date, 'hasTime')]: true,
      [valueKey(fields.date, 'duration')]: '2 hour',
    },
  });
  const at = { site: 'base', path: `/c/${list.shortId}` } as const;
  const [ann, bob] = await Promise.all([open({ as: accounts.ann, ...at }), open({ as: accounts.bob, ...at })]);
  const [anns, bobs] = [ganttOf(ann), ganttOf(bob)];

  await anns.bringIntoSight('Research');
  await anns.bringIntoSight('Page designs');
  await ann.press('Today');

  // An appointment keeps its time and its length.
  await anns.row('Call the printer').scrollIntoViewIfNeeded();
  const [day, timeAndLength] = await anns.datesOf('Call the printer');
  await anns.move('Call the printer', 1);
  await bobs.row('Call the printer').scrollIntoViewIfNeeded();
  await bobs.hasDates('Call the printer', day + 1, timeAndLength);

  // A bar grows as soon as somebody pulls at its end.
  const [start] = await anns.datesOf('Contact form');
  await anns.pull('Contact form', 'right', 0.5);
  await bobs.hasDates('Contact form', start, 'for 5 days');
  await bobs.pull('Contact form', 'left', -0.5);
  await anns.hasDates('Contact form', start - 1, 'for 6 days');
  await anns.pickUpAndEscape('Contact form', 2);
  await anns.bar('Contact form').getByRole('link').focus();
  await ann.keys('Alt+ArrowRight', 'Alt+ArrowRight', 'Alt+Shift+ArrowRight');
  await bobs.hasDates('Contact form', start + 1, 'for 7 days');

  await anns.link('Contact form', 'Imports');
  await bobs.isBroken(bobs.arrow('Contact form', 'Imports'));
  await bob.press('Options');
  await bob.named('button', 'Forwards').click();
  await bob.answer('Continue');
  await bob.keys('Escape');
  await anns.isBroken(anns.arrow('Contact form', 'Imports'), false);

  await anns.hasNumber('Go live', '6.');
  await anns.row('Go live').getByRole('gridcell', { name: 'Go live', exact: true }).click();
  await ann.keys('Escape', 'Alt+ArrowRight');
  await bobs.hasNumber('Go live', '5.3.');

  // Both go on while one of them is offline, and nobody's work is lost.
  await ann.named('button', 'Website plan', ann.page.getByRole('banner')).click();
  await ann.named('switch', 'Download').click();
  await ann.page.getByRole('switch', { name: 'Download', checked: true }).waitFor();
  await ann.press('Done');
  await ann.isReadyForOffline(list);
  await ann.goOffline();
  const [offlineStart] = await anns.datesOf('Icon set');
  await anns.move('Icon set', 2);
  await anns.hasDates('Icon set', offlineStart + 2, 'for 4 days');
  await anns.link('Icon set', 'Page designs');
  await anns.arrow('Icon set', 'Page designs').waitFor();
  await bobs.pull('Icon set', 'right', 0.5);
  await bobs.hasDates('Icon set', offlineStart, 'for 5 days');
  await ann.goOnline();
  for (const each of [anns, bobs]) {
    await each.hasDates('Icon set', offlineStart + 2, 'for 5 days');
    await each.arrow('Icon set', 'Page designs').waitFor();
  }

  await bobs.row('Call the printer').scrollIntoViewIfNeeded();
  await accounts.ann.call('PUT lists/:listAllId/entries/:entryAllId', {
    params: { listAllId: list.id, entryAllId: call.uuid },
    body: { [valueKey(fields.date, 'date')]: new Date(Date.now() + 300 * DAY).toISOString() },
  });
  await bobs.bringIntoSight('Call the printer');
});
