import { expect, test } from 'vitest';
import { canBeShownAsImage } from './storedFiles';

test.each([
  [{ mimetype: 'image/png', isImage: true }, true],
  [{ mimetype: 'image/heic', isImage: false }, false],
  [{ mimetype: 'image/png', isImage: true, provider: 'dropbox' }, false],
  [{ mimetype: 'text/html' }, false],
  [{ mimetype: 'image/png' }, true],
])('%o is shown as a picture: %s', (file, isShown) =>
  expect(canBeShownAsImage({ id: 1, fileName: 'file', ...file })).toBe(isShown),
);
