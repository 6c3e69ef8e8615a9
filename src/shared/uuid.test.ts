/*
 * Checks the uuid that is assembled from random bytes, using all-zero and all-one input so that
 * the fixed bits stand out.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { newUuid } from './uuid';

afterEach(() => void vi.unstubAllGlobals());

// Byte 6 turns from 0x00 into 0x40 and from 0xff into 0x4f, byte 8 into 0x80 and 0xbf; the other
// bytes pass through unchanged.
test.each([
  [0x00, '00000000-0000-4000-8000-000000000000'],
  [0xff, 'ffffffff-ffff-4fff-bfff-ffffffffffff'],
])('is of version 4 with only `getRandomValues` at hand (bytes %i)', (byte, expected) => {
  // The stub has no `randomUUID`, which forces the slower path.
  vi.stubGlobal('crypto', { getRandomValues: (bytes: Uint8Array) => bytes.fill(byte) });
  expect(newUuid()).toBe(expected);
});
