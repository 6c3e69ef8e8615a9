/*
 * Checks that codes are unique and that `isError` goes by the code alone.
 */
import { expect, test } from 'vitest';
import { errorRecordByCode, isError, VoxnikErrorCodes, type ErrorKey } from './errorCodes';

// Two records with one code would fail here, as the lookup returns the first match.
test('every code leads back to its own record', () => {
  for (const record of Object.values(VoxnikErrorCodes)) expect(errorRecordByCode(record.code)).toBe(record);
});

// The second row has the name of `NOT_FOUND` but the code of `BAD_REQUEST`, so it must not match.
test.each<[unknown, ErrorKey[], boolean]>([
  [{ code: 'C2', description: 'Words of its own' }, ['BAD_REQUEST', 'NOT_FOUND'], true],
  [{ code: 'C1', name: 'Not Found' }, ['NOT_FOUND'], false],
  [{ code: 'A1' }, ['NO_SESSION'], true],
  [{ code: 'A2' }, ['NO_SESSION'], false],
  [new Error('S1'), ['UNKNOWN_ERROR'], false],
  [null, ['UNKNOWN_ERROR'], false],
])('%o is one of %o: %s', (thrown, keys, matches) => {
  expect(isError(thrown, ...keys)).toBe(matches);
});
