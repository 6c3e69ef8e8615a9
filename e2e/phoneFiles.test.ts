/*
 * Runs the phone app's page against a simulated device and checks how files get in, open and
 * leave. The device holds two originals, the shell answers the camera and the file picker with
 * their addresses, and the app puts its own copies into the cache. Those copies are what opens
 * without a connection, and what has to be gone after the logout.
 */
import { expect, test } from 'vitest';
import { deviceWithFiles } from '@/platform/phone/testing/deviceWithFiles';
import { formWith, redPicture } from '../server/files/testing/upload';
import { addTasks } from './testing/addTasks';
import { detailsOf } from './testing/detailsOf';
import { answersOf, phonePage, phoneShell } from './testing/phoneShell';
import { startApp } from './testing/startApp';

test('the phone’s camera and files attach files, which also open offline and leave with their owner', async () => {
  const { server, open } = await startApp({ pageDir: phonePage });
  const ann = await server.register('Ann');
  addTasks(server, ann.inbox.id, ['Pay']);
  const picture = await redPicture(300, 300);
  const [portrait] = await ann.call('POST files', { body: formWith(picture, 'me.png', 'image/png') });
  // Ann gets a portrait before the app opens, so that the details have a picture of her to load.
  await ann.call('PUT users/me/changeProfile', { body: { imageLink: portrait!.shortId, isImagePreferred: true } });

  const device = deviceWithFiles();
  device.put('file:///camera/bill.png', 'image/png', picture);
  device.put('content://notes', 'text/plain', 'Notes');
  // The answers for camera and picker stand after the device's own, so they win where names are
  // the same.
  const shell = phoneShell({
    platform: 'iOS',
    ...answersOf(device.components),
    'camera.getPicture': 'file:///camera/bill.png',
    pickFile: { uri: 'content://notes', name: 'notes.txt', type: 'text/plain' },
  });
  const phone = await open({ kind: 'phone', as: ann, path: `/#/c/${ann.inbox.shortId}`, prepare: shell.install });
  const task = detailsOf(phone);

  await phone.card('Pay').tap();
  await phone.press('Attachments');
  await phone.choose('Take photo');
  await task.hasFiles('bill.png');
  await phone.press('Add a file');
  await phone.choose('Select file');
  await task.hasFiles('bill.png', 'notes.txt');

  await task.file('notes.txt').tap();
  await expect.poll(() => device.openFile.mock.calls).toEqual([[expect.stringMatching(/\/notes\.txt$/), 'text/plain']]);
  // The file was opened once while online. A second call to `openFile` now proves that it comes
  // from the device.
  await phone.context.setOffline(true);
  await task.file('notes.txt').tap();
  await expect.poll(() => device.openFile.mock.calls).toHaveLength(2);
  await phone.context.setOffline(false);

  // Beside the box for comments, Ann sees herself.
  await phone.page.waitForFunction(
    () =>
      document.querySelector<HTMLImageElement>('.voxnik-entry-details-dialog .picture[src^="blob:"]')?.naturalWidth ===
      200,
  );
  // Counts what the app has stored itself; the two originals lie under other addresses.
  const kept = () => device.held().filter(uri => uri.startsWith('file:///cache/'));
  expect(kept()).toHaveLength(2);
  // Nothing may be waiting to be saved when the logout begins.
  await phone.hasSaved();
  await shell.tell(phone.page, 'link', 'https://voxnik.example/logout');
  await phone.field('Email or username').waitFor();
  await expect.poll(kept).toEqual([]);
  // The two left are the camera's picture and the notes: signing out clears the app's copies and
  // leaves the owner's originals.
  expect(device.held()).toHaveLength(2);
});
