import { expect, test } from 'vitest';
import { readTableFile } from '@/platform/files/readTableFile';
import { readableSize } from './readableSize';

test.each([
  ['UTF-8', [0x5a, 0xc3, 0xbc]],
  ['UTF-16', [0xff, 0xfe, 0x5a, 0, 0xfc, 0]],
  ["Windows' own encoding", [0x5a, 0xfc]],
])('a file in %s is read with its umlauts', async (_, bytes) => {
  expect(await readTableFile(new Blob([new Uint8Array(bytes)]))).toBe('Zü');
});

test('sizes are readable', () => {
  expect([undefined, 0, 500, 1536, 5 * 1024 ** 3].map(readableSize)).toEqual([
    '',
    '0 bytes',
    '500 bytes',
    '1.5 KB',
    '5.0 GB',
  ]);
});
