import { expect, test } from 'vitest';
import { downloadName } from './downloads';
import { getIconForFile } from './getIconForFile';
import { readFileAsBase64 } from './readFile';

test.each([
  ['My list (copy).pdf', 'My_list_copy_.pdf'],
  ['../../etc/passwd', '.._.._etc_passwd'],
  ['Список покупок.csv', 'Список_покупок.csv'],
  ['हिंदी १/2', 'हिंदी_१_2'],
  ['☕ 🎉', 'voxnik'],
  [undefined, 'voxnik'],
])('%s is saved as %s', (wanted, name) => expect(downloadName(wanted)).toBe(name));

test.each([
  [{ provider: 'dropbox', mimetype: 'image/png' }, 'fa fa-dropbox'],
  [{ provider: 'constructor' }, 'fa fa-file-o'],
  [{ mimetype: 'image/png' }, 'fa fa-file-image-o'],
  [{ mimetype: 'application/vnd.ms-word.template.macroEnabled.12' }, 'fa fa-file-word-o'],
  [{ mimetype: 'application/vnd.openxmlformats-officedocument.presentationml.slideshow' }, 'fa fa-file-powerpoint-o'],
  [{ mimetype: 'text/csv' }, 'fa fa-file-o'],
  [{ mimetype: null }, 'fa fa-file-o'],
])('%o has the icon %s', (file, icon) => expect(getIconForFile(file)).toBe(icon));

test('Base64 comes without its head, whatever the media type', async () => {
  expect(await readFileAsBase64(new Blob(['hello'], { type: 'video/webm;codecs="vp8,opus"' }))).toBe('aGVsbG8=');
});
