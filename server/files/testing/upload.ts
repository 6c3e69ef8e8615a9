/*
 * Helpers for tests that need files: one draws a plain red picture, one wraps content as a form,
 * and one sends such a form to a list's Files field, then adds an entry that names the id it got
 * back.
 */
import sharp, { type Sharp } from 'sharp';
import { valueKey } from '@/shared/records/entry';
import type { OpenList } from '../../entries/testing/openList';
import type { TestPerson } from '../../testing/startTestServer';

export const redPicture = (width = 400, height = 200, encode = (picture: Sharp) => picture.png()) =>
  encode(sharp({ create: { width, height, channels: 3, background: 'red' } })).toBuffer();

export function formWith(content: string | Buffer, fileName: string, type = 'text/plain'): FormData {
  const form = new FormData();
  // Text and bytes go the same way, since Buffer.from turns a string into UTF-8 and copies a
  // Buffer.
  form.append('file', new Blob([new Uint8Array(Buffer.from(content))], { type }), fileName);
  return form;
}

/** Uploads a file and adds a task that holds it. */
export async function addWithFile(person: TestPerson, list: OpenList, body: FormData) {
  const field = list.tagged('files');
  const [file] = await person.call('POST lists/:listAllId/elements/:elementAllId/files', {
    params: list.atField(field),
    body,
  });
  return { file: file!, entry: await list.add('With a file', { [valueKey(field, 'files')]: [file!.id] }) };
}
