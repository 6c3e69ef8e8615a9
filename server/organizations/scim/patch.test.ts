/*
 * Checks `patched` and `withGiven` against one user. Each row of the first table holds a title, an
 * operation and the attributes that end up different; the second table pairs a `scimType` with the
 * operations that must raise it. Both functions return new values, so the rows can share `user`.
 */
import { expect, test } from 'vitest';
import { patched, withGiven } from './patch';

/**
 * The user starts with `work` alone; `home` is the item that operations add or put in its place.
 */
const [work, home] = [
  { value: 'b@example.com', type: 'work', primary: true },
  { value: 'babs@jensen.org', type: 'home' },
];
/**
 * It has no `nickName` and no `addresses`, so the rows that send these show that unknown
 * attributes are passed over.
 */
const user = {
  displayName: 'Babs',
  name: { givenName: 'Barbara', familyName: 'Jensen' },
  active: true,
  emails: [work],
};

// The changes are laid over `user`, so `{}` means that the patch left everything as it was. The
// last row adds to an item that no filter finds, which is ignored; "replace" at the same path is
// refused in the next table.
test.each([
  ['a whole list', { op: 'add', value: { emails: [home], nickName: 'Babs' } }, { emails: [work, home] }],
  ['one item of it', { op: 'add', path: 'emails', value: home }, { emails: [work, home] }],
  [
    'no path',
    { op: 'replace', value: { emails: [home], 'name.familyName': 'Lee' } },
    { emails: [home], name: { givenName: 'Barbara', familyName: 'Lee' } },
  ],
  [
    'a part',
    { op: 'Replace', path: 'name.familyName', value: 'Lee' },
    { name: { givenName: 'Barbara', familyName: 'Lee' } },
  ],
  [
    'some parts',
    { op: 'replace', path: 'NAME', value: { FamilyName: 'Lee' } },
    { name: { givenName: 'Barbara', familyName: 'Lee' } },
  ],
  [
    'an item found by a filter',
    { op: 'replace', path: 'emails[type eq "work"].value', value: 'c@example.com' },
    { emails: [{ ...work, value: 'c@example.com' }] },
  ],
  ['removal of such', { op: 'remove', path: 'emails[type eq "work" and value ew "example.com"]' }, { emails: [] }],
  ['removal by value', { op: 'Remove', path: 'emails', value: [{ value: work.value }] }, { emails: [] }],
  ['removal of all', { op: 'remove', path: 'emails' }, { emails: [] }],
  [
    'a full path',
    { op: 'replace', path: 'urn:ietf:params:scim:schemas:core:2.0:User:active', value: false },
    { active: false },
  ],
  [
    'what we do not keep',
    { op: 'add', path: 'addresses[type eq "work"].streetAddress', value: '911 Universal City Plaza' },
    {},
  ],
  ['a further item of a list', { op: 'Add', path: 'emails[type eq "other"].value', value: 'x@jensen.org' }, {}],
])('a patch of %s', (_, operation, changes) =>
  expect(patched(user, { Operations: [operation] })).toEqual({ ...user, ...changes }),
);

// "emails[" does not fit the shape of a path. "emails[type]" does, but its filter has no operator,
// so the refusal comes from `readFilter`.
test.each([
  ['noTarget', [{ op: 'replace', path: 'emails[type eq "other"].value', value: 'x' }]],
  ['noTarget', [{ op: 'remove' }]],
  ['invalidPath', [{ op: 'remove', path: 'emails[' }]],
  ['invalidFilter', [{ op: 'remove', path: 'emails[type]' }]],
  ['invalidSyntax', [{ op: 'move', path: 'active' }]],
  ['invalidSyntax', undefined],
])('refuses with %s: %j', (scimType, Operations) =>
  expect(() => patched(user, { Operations })).toThrow(expect.objectContaining({ scimType })),
);

// `id` and `schemas` are no keys of `user` and are dropped, while `EMAILS` finds `emails` without
// regard to case and empties it.
test('what a PUT does not name stays', () =>
  expect(withGiven(user, { id: '1', schemas: [], EMAILS: [] })).toEqual({ ...user, emails: [] }));
