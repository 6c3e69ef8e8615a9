/*
 * Turns a documented structure into a JSON schema by walking through it: `partSchema` calls
 * `fieldSchema` for the fields of an object, which calls `partSchema` for their values. References
 * are replaced by what they name, so a type that contains itself would never come to an end.
 */
import type { ApiDocumentationDataStructure, ApiDocumentationField } from './ApiDocumentation';
import { findType } from './apiDocumentationData';

interface Schema {
  type?: string | string[];
  properties?: Record<string, Schema>;
  items?: Schema;
  anyOf?: { type: string; enum?: (string | number)[] }[];
}

function partSchema(structure: ApiDocumentationDataStructure): Schema {
  switch (structure.type) {
    case 'builtin':
      return { type: structure.content };
    case 'enum': {
      // The first value decides the type for all, so an enum has to hold values of one type.
      const type = typeof structure.content[0]?.value;
      // The bare type at the end admits values that a later server may add.
      return { anyOf: [...structure.content.map(({ value }) => ({ type, enum: [value] })), { type }] };
    }
    case 'ref':
      return partSchema(findType(structure.content)!);
    case 'array':
      return { type: 'array', ...(structure.content && { items: partSchema(structure.content) }) };
    case 'object': {
      // Whether a field is required is not carried over, so a missing key passes validation.
      const properties = Object.fromEntries(structure.content.map(field => [field.key, fieldSchema(field)]));
      return { type: 'object', ...(structure.content.length > 0 && { properties }) };
    }
  }
}

function fieldSchema({ value, alsoSentAs = [] }: ApiDocumentationField): Schema {
  const schema = partSchema(value);
  if (alsoSentAs.length === 0) return schema;
  // An enum has no `type` of its own to extend, so further types become further alternatives.
  if (schema.anyOf) return { anyOf: [...schema.anyOf, ...alsoSentAs.map(type => ({ type }))] };
  return { ...schema, type: [schema.type!, ...alsoSentAs].flat() };
}

/** A JSON schema (draft 4) of a body, with every type written out in its place. */
export const schemaOf = (structure: ApiDocumentationDataStructure) => ({
  $schema: 'http://json-schema.org/draft-04/schema#',
  ...partSchema(structure),
});
