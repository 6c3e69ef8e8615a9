import { Readable } from 'node:stream';
import { cataloguePicture } from '../backgrounds/cataloguePicture';
import type { Context } from '../core/Context';
import { asPdf } from '../export/printout';
import { describeBytes } from '../files/describeBytes';
import type { Received } from '../files/receiveUploads';
import { pathOf, storeBytes } from '../files/storage';
import type { SampleFile } from './sampleLists';

const small = { w: 480, h: 300 };

const contents: Record<SampleFile, [type: string, make: () => Promise<Buffer> | string]> = {
  'view.webp': ['image/webp', () => cataloguePicture('picture-151', small)!],
  'coast.webp': ['image/webp', () => cataloguePicture('picture-153', small)!],
  'passport-form.pdf': [
    'application/pdf',
    () =>
      asPdf(
        'What to bring',
        ['The old passport', 'Two new photos', 'The fee'].map(title => ({
          title,
          isDone: false,
          details: [],
          steps: [],
        })),
      ),
  ],
  'recipe.txt': [
    'text/plain',
    () =>
      'Lemon cake\n\n200 g each of butter, sugar and flour\n4 eggs\n2 lemons\n\n50 minutes at 175 degrees. Pour the juice over it while it is warm.\n',
  ],
  'budget.csv': ['text/csv', () => 'Apartment,Per night,Steps\nAlfama,95,112\nGraça,88,64\n'],
};

/** Puts the bytes on the disk; their records are still to be made. */
export async function storeSampleFiles(c: Context): Promise<Map<string, Received>> {
  const stored = Object.entries(contents).map(async ([fileName, [type, make]]): Promise<[string, Received]> => {
    const storageKey = await storeBytes(c, Readable.from([Buffer.from(await make())]));
    return [fileName, { ...(await describeBytes(pathOf(c, storageKey), type)), fileName, storageKey }];
  });
  return new Map(await Promise.all(stored));
}
