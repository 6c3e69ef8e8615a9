/*
 * Runs `readFilter` on one user: the first table says whether the user fits a filter, the second
 * lists texts that must be refused while they are read.
 */
import { expect, test } from 'vitest';
import { readFilter } from './readFilter';

/**
 * `title` is null, which counts as absent for `pr` and `eq null`. `externalId` has mixed case
 * because it is compared with case, unlike `userName`.
 */
const user = {
  id: 'aB',
  userName: 'bjensen',
  externalId: 'Xy7',
  name: { familyName: "O'Malley" },
  title: null,
  active: true,
  userType: 'Employee',
  emails: [
    { type: 'work', value: 'b@example.com' },
    { type: 'home', value: 'babs@jensen.org' },
  ],
  meta: { lastModified: '2011-05-13T04:42:34.000Z' },
};

// Conditions in brackets must hold for the same item: there is a home address and one at
// example.com, but no single item is both.
test.each([
  ['userName Eq "BJensen"', true],
  ['userName eq "bjensen2"', false],
  ['name.familyName co "O\'Malley"', true],
  ['urn:ietf:params:scim:schemas:core:2.0:User:userName sw "J"', false],
  ['title pr', false],
  ['title eq null', true],
  ['meta.lastModified ge "2011-05-13T04:42:34Z"', true],
  ['meta.lastModified gt "2011-05-13T04:42:34Z"', false],
  ['title pr or userType eq "Employee" and active eq true', true],
  ['(title pr or userType eq "Employee") and active eq "False"', false],
  ['userType eq "Employee" and (emails co "example.net" or emails.value co "jensen.org")', true],
  ['userType ne "Intern" and not (emails co "example.com" or emails.value co "example.org")', false],
  ['emails[type eq "work" and value co "@example.com"]', true],
  ['emails[type eq "home" and value co "@example.com"]', false],
  ['emails[type eq "home"].value ew "jensen.org"', true],
  ['externalId eq "xY7"', false],
  ['userName eq "a \\"quoted\\" (name]"', false],
])('%s: %s', (filter, fits) => expect(readFilter(filter)(user)).toBe(fits));

/**
 * With `a eq "` before them, these 800 characters stay below the limit of 1000, so the text does
 * reach the token pattern.
 */
const backslashes = '\\a'.repeat(400);

test.each([
  '',
  'userName',
  'userName eq',
  'userName is "x"',
  'userName eq x',
  '(title pr',
  'title pr)',
  'a eq "x',
  `a eq "${backslashes}`,
  '('.repeat(100_000),
])('refuses what is no filter, at once: %.20s', filter =>
  expect(() => readFilter(filter)).toThrow('This filter cannot be read'),
);
