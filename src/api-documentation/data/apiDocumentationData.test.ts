/*
 * Checks the documentation's data together with the functions that look up types and compute
 * examples and schemas. The first two tests read the real data, so a changed entry can break them
 * without any change to the code. The others mostly build small structures, but the types these
 * refer to are real as well.
 */
import { expect, test } from 'vitest';
import { apiDocumentationData, findType } from './apiDocumentationData';
import { exampleOf } from './exampleOf';
import { schemaOf } from './schemaOf';
import { field, list, number, object, oneOf, ref, text } from './structures';

const { groups, types } = apiDocumentationData;
/**
 * Keeps every occurrence after the first: `a, b, a` gives `a`. A failed comparison with the empty
 * list thus names the culprits.
 */
const repeated = (names: string[]) => names.filter((name, index) => names.indexOf(name) !== index);

test('every page has an address of its own, and every parameter stands in its route', () => {
  // Adding the two words makes a group that has one of them as its id show up as repeated.
  expect(repeated([...groups.map(({ id }) => id), 'overview', 'type'])).toEqual([]);
  for (const { routes } of groups) {
    expect(repeated([...routes.map(({ id }) => id), 'overview'])).toEqual([]);
    for (const { href, parameters, responses } of routes) {
      // Matches braces around a bare name only. From `/lists/{listAllId}/activities{?limit,skip}`
      // it takes `listAllId`, as the question mark and the comma are no word characters.
      const inPath = [...href.matchAll(/\{(\w+)\}/g)].map(([, name]) => name);
      // Parameters of the path must come first and in its order; later ones are not compared. A
      // missing list passes only if the path has none.
      expect(parameters?.slice(0, inPath.length).map(({ name }) => name) ?? [], href).toEqual(inPath);
      expect(repeated(responses.map(({ statusCode }) => statusCode)), href).toEqual([]);
    }
  }
});

test('a type is found by its title and its id, and a plain word is none', () => {
  // `indexOf` compares by identity, so both words must lead to the same entry. Adding a type
  // changes the 45, and one placed before this entry also shifts the 5.
  expect([types.length, types.indexOf(findType('errorcode')!), types.indexOf(findType('ErrorCode')!)]).toEqual([
    45, 5, 5,
  ]);
  // Plain objects inherit `constructor`, so a bare lookup by that word would turn up a function
  // instead of nothing.
  for (const word of ['string', 'array[UUID]', 'constructor']) expect(findType(word)).toBeUndefined();
});

test.each([
  ['a field without an example', object(field('id', ref('ID')), field('name', text('Ada'))), '{"name":"Ada"}'],
  ['items without an example', list(text()), '[]'],
  ['items of a type', list(ref('Checklist')), '[{"name":"Subtasks","items":[{}],"shouldCheckedItemsBeHidden":false}]'],
  ['a second name of a type', ref('Notification'), '{}'],
  ['a choice', oneOf('desc', 'asc'), '"desc"'],
])('the example of %s', (_, structure, json) => {
  // Compared as text, so the order of the keys counts too.
  expect(JSON.stringify(exampleOf(structure))).toBe(json);
});

test('a schema writes types out, and tells what else the server sends', () => {
  const orNull = { alsoSentAs: ['null'] } as const;
  const structure = object(
    field('order', oneOf('desc', 'asc'), undefined, orNull),
    field('emails', list(ref('ListPrototype'))),
    field('id', ref('ID'), undefined, orNull),
    field('settings', ref('ListSettings')),
    field('size', number()),
  );
  // Types are written out in place, with no references left. In `order` each choice is a schema of
  // its own, so null becomes one more alternative; in `id` it just joins the list of types.
  expect(schemaOf(structure)).toEqual({
    $schema: 'http://json-schema.org/draft-04/schema#',
    type: 'object',
    properties: {
      order: {
        anyOf: [
          { type: 'string', enum: ['desc'] },
          { type: 'string', enum: ['asc'] },
          { type: 'string' },
          { type: 'null' },
        ],
      },
      emails: { type: 'array', items: { type: 'object', properties: { name: { type: 'string' } } } },
      id: { type: ['number', 'null'] },
      settings: { type: 'object' },
      size: { type: 'number' },
    },
  });
});
