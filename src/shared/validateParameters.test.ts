/*
 * Pins down what `validateParameters` accepts, returns, reports and logs. Console warnings and
 * errors are caught in a shared `log`, which starts empty before each test, so a test can also
 * prove silence. The cases go from refusals with their exact messages, through defaults and
 * unknown keys, to input from strangers, hidden secrets and the inferred result types.
 */
import { afterEach, beforeEach, expect, expectTypeOf, test, vi } from 'vitest';
import { ValidationError, validateParameters, type ParameterSchema } from './validateParameters';

let log: unknown[][];
beforeEach(() => {
  log = [];
  for (const level of ['warn', 'error'] as const)
    vi.spyOn(console, level).mockImplementation((...line) => log.push(line));
});
afterEach(() => void vi.restoreAllMocks());

// Null is a given value, so the default `''` does not replace it and the type test fails. In the
// array, null prints as nothing and the record as `[object]`, giving `1,,[object]`; converting
// that record with `String` would throw, because its `toString` is not callable.
test.each<[unknown, ParameterSchema, string]>([
  [undefined, { a: {}, b: { type: 'string' } }, 'a is required, b is required'],
  [{ a: '12' }, { a: { type: 'number' } }, 'a is not of type number. Got value: 12 of type string'],
  [{ a: null }, { a: { type: 'string', default: '' } }, 'a is not of type string. Got value: null of type object'],
  [{}, { a: { type: 'object', default: null } }, 'a is not of type object. Got value: null of type object'],
  [
    { a: Infinity },
    { a: { type: ['number', 'NaN'] } },
    'a is not of type number or NaN. Got value: Infinity of type number',
  ],
  [
    { a: [1, null, { toString: 1 }] },
    { a: { type: 'date' } },
    'a is not of type date. Got value: 1,,[object] of type object',
  ],
  [{ a: 1 }, { a: { type: ['Number' as never] } }, 'Unsupported type: Number'],
  [{ a: 0 }, { a: { customCheck: () => false } }, 'a did not pass custom check. Got value: 0'],
  ['text', { length: { type: 'number' } }, 'parameters must be an object'],
])('refuses %j', (given, schema, message) => {
  // Each `expect` below runs the validation anew.
  const validate = () => validateParameters(given, schema);
  expect(validate).toThrow(ValidationError);
  expect(validate).toThrow(expect.objectContaining({ message: `VoxnikSharedUtils.validateParameters: ${message}` }));
});

test('fills defaults on a copy, and keeps unknown keys with a warning', () => {
  // Frozen, so that writing a default into the caller's own object would throw.
  const given = Object.freeze({ a: NaN, extra: 1, $$hashKey: 2 });
  // The check returns 0, which is falsy but still passes: only `false` fails.
  const a = { type: ['number', 'NaN'], customCheck: () => 0 } as const;
  // With no absent value to fill, the very same object comes back.
  expect(validateParameters(given, { a })).toBe(given);
  expect(log).toEqual([['You passed an unexpected parameter:', 'extra']]);
  expect(validateParameters(given, { a, b: { default: null } })).toEqual({ ...given, b: null });
});

test("a stranger's input keeps only what is named and given, silently", () => {
  // `JSON.parse` makes `__proto__` an ordinary own key, where an object literal would set the
  // prototype. The 9 must not be picked up as `size`, which therefore falls back to 1.
  const body: unknown = JSON.parse('{"name": "x", "isSuperAdmin": true, "__proto__": {"size": 9}}');
  const schema = { name: { type: 'string' }, note: { type: ['string', 'undefined'] }, size: { default: 1 } } as const;
  // `toStrictEqual` also tells a missing key from one that holds undefined, so `note` must be left
  // out altogether.
  expect(validateParameters(body, schema, { dropUnknown: true })).toStrictEqual({ name: 'x', size: 1 });
  expect(() => validateParameters({}, schema, { dropUnknown: true })).toThrow('name is required');
  expect(log).toEqual([]);
});

test('no secret reaches the error or the log', () => {
  const given = {
    password: 'hunter2',
    newPassword: ['hunter2'],
    accessToken: 'hunter2',
    user: { password: 'hunter2' },
  };
  const number = { type: 'number' } as const;
  // `accessToken` is left out of the schema on purpose: it takes the path of the unexpected key,
  // and must be masked in the logged dump as well.
  const validate = () => validateParameters(given, { password: number, newPassword: number, user: number });
  expect(validate).toThrow('Password cleared out by validateParameters');
  expect(validate).toThrow(expect.objectContaining({ message: expect.not.stringContaining('hunter2') }));
  expect(JSON.stringify(log)).not.toContain('hunter2');
});

test('the result has the types of the schema', () => {
  // Cast to `unknown`, the input contributes no types, so they all come from the schema. The
  // default removes undefined from `limit`, and the check of `kind` is inferred as a type guard.
  const result = validateParameters({ id: 1, kind: 'a' } as unknown, {
    id: { type: ['number', 'null'], customCheck: (id: number | null) => id !== 0 },
    note: { type: ['string', 'undefined'] },
    limit: { type: ['number', 'undefined'], default: 5 },
    kind: { customCheck: value => value === 'a' || value === 'b' },
  });
  expectTypeOf(result).toEqualTypeOf<{ id: number | null; note: string | undefined; limit: number; kind: 'a' | 'b' }>();
  // `toEqual` passes over `note`, which is present in the copy as undefined.
  expect(result).toEqual({ id: 1, limit: 5, kind: 'a' });
});
