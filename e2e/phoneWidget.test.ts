/*
 * Checks the home screen widget from both sides: the page sends it data through `widget.setData`,
 * and a tap in it comes back as an intent with an action and extras. `shown` turns the last data
 * sent into short strings, which are compared after the steps that change a task. The first intent
 * is there when the app starts, the later ones are told to the running page.
 */
import { expect, test } from 'vitest';
import type { WidgetData } from '@/platform/phone/WidgetData';
import { addTasks } from './testing/addTasks';
import { onServer } from './testing/onServer';
import { phonePage, phoneShell } from './testing/phoneShell';
import { startApp } from './testing/startApp';

test('the widget shows the open tasks, each tap in it leads into the app, and a sign-out empties it', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block', pageDir: phonePage });
  const ann = await server.register('Ann');
  addTasks(server, ann.inbox.id, ['Milk', 'Bread']);
  const [milk, bread] = await onServer(ann).entriesOf(ann.inbox);
  // A tap names its task by uuid and its list by id, so the app can find both without an address.
  const extrasOf = ({ uuid }: { uuid: string }) => ({ VOXNIK_ENTRY_UUID: uuid, VOXNIK_LIST_ID: ann.inbox.id });

  // A tap has started the app.
  const getIntent = { action: 'VOXNIK_TOGGLE_ENTRY_USER_TAG', extras: extrasOf(milk!) };
  // One widget is reported as placed, so there is something to send data to.
  const shell = phoneShell({ getIntent, 'widget.getWidgetCount': 1, 'widget.setData': null });
  const phone = await open({ kind: 'phone', as: ann, prepare: shell.install });
  // The last data sent counts, and before the first there is none, so the result is undefined. A
  // list with Milk starred and Bread becomes "Inbox: Milk★,Bread": the array inside the template
  // is joined by commas without spaces.
  const shown = () => {
    const lastCall = shell.called.mock.calls.findLast(([operation]) => operation === 'widget.setData');
    const data = lastCall?.[1] as WidgetData | undefined;
    return data?.lists.map(
      ({ name, tasks }) => `${name}: ${tasks.map(task => task.displayString + (task.starred ? '★' : ''))}`,
    );
  };

  await phone.named('button', 'Milk', phone.details).waitFor();
  await phone.sees('Starred task');
  // The tap that started the app has starred Milk, which puts it into a second list as well.
  await expect.poll(shown).toEqual(['Inbox: Milk★,Bread', 'Starred: Milk★']);

  await shell.tell(phone.page, 'intent', { action: 'VOXNIK_CHECK_TASK', extras: extrasOf(bread!) });
  await phone.named('button', 'Bread', phone.details).waitFor();
  await phone.sees('Marked task as done');
  // Bread is done and leaves the widget, which lists open tasks.
  await expect.poll(shown).toEqual(['Inbox: Milk★', 'Starred: Milk★']);

  await shell.tell(phone.page, 'intent', { action: 'VOXNIK_OPEN_ENTRY', extras: extrasOf(milk!) });
  await phone.named('button', 'Milk', phone.details).waitFor();

  // Says which list was selected in the widget, and with it where the new task goes.
  const extras = { VOXNIK_SELECTED_LIST_KEY: `list_${ann.inbox.id}` };
  await shell.tell(phone.page, 'intent', { action: 'VOXNIK_ADD_ENTRY', extras });
  await phone.named('textbox', 'What would you like to do today?').fill('Eggs');
  await phone.press('Create');
  await expect.poll(shown).toEqual(['Inbox: Eggs,Milk★', 'Starred: Milk★']);

  // Saving has to be finished before the logout.
  await phone.hasSaved();
  await shell.tell(phone.page, 'link', 'https://voxnik.example/logout');
  await phone.field('Email or username').waitFor();
  // An empty array, not undefined: the page must send the widget empty data when signing out, or
  // the old tasks would stay on the home screen.
  await expect.poll(shown).toEqual([]);
});
