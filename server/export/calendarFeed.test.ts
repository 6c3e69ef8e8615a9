/*
 * Reads a calendar feed with eight very long notes. It checks that the feed gives way to other
 * work as it goes, that no line is longer than allowed and that the notes come back whole.
 */
import { setImmediate } from 'node:timers/promises';
import { expect, onTestFinished, test, vi } from 'vitest';
import { valueKey } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { openList } from '../entries/testing/openList';
import { useTestServer } from '../testing/useTestServer';

test('a calendar gets long notes to the last letter, and others are served meanwhile', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const [due, notes] = [home.tagged('dueDate'), home.tagged('notes')];
  // The letters take one to four bytes, 12 bytes in each repetition, so that many lines would have
  // to be broken inside a letter.
  const texts = Array.from({ length: 8 }, (_, index) => `${index}${'aä中🙂 b'.repeat(50_000)}`);
  for (const text of texts)
    await home.add('Long', { [valueKey(due, 'date')]: '2026-03-05', [valueKey(notes, 'text')]: text });
  const hash = newUuid();
  const settings = { iCalLink: { hash, descriptionElementId: notes.id } };
  await ann.call('PUT lists/:listAllId', { params: home.params, body: { settings } });

  let time = 0;
  // As if each note took long enough for a turn of its own.
  vi.spyOn(performance, 'now').mockImplementation(() => (time += 100));
  onTestFinished(() => void vi.restoreAllMocks());
  const params = { listUuid: home.list.uuid, hash };
  let isRead = false;
  const feed = server.guest.send('GET lists/:listUuid/ical/:hash', { params }).finally(() => (isRead = true));
  let othersTurns = 0;
  // Each pass is a turn of the event loop that another request could have used.
  for (; !isRead; othersTurns++) await setImmediate();
  expect(othersTurns).toBeGreaterThan(texts.length);

  const lines = (await (await feed).text()).split('\r\n');
  expect(lines.filter(line => Buffer.byteLength(line) > 75)).toEqual([]);
  const descriptions = lines
    .join('\n')
    .replaceAll('\n ', '')
    .match(/(?<=^DESCRIPTION:).*/gm);
  // Compared to `true`, so that a failure does not print texts of hundreds of thousands of
  // letters.
  expect(descriptions?.map((text, index) => text === texts[index])).toEqual(texts.map(() => true));
});
