/*
 * Supplies small builders that nest into the description of a whole body. Each sets the `type` by
 * which readers such as `partSchema` decide how to treat `content`.
 */
import type { ApiDocumentationDataStructure as Structure, ApiDocumentationField } from './ApiDocumentation';
import type { TypeTitle } from './types/typeTitles';

/** The words in which the documentation's data is written. */
export const text = (example?: string): Structure => ({ type: 'builtin', content: 'string', example });
export const number = (example?: number): Structure => ({ type: 'builtin', content: 'number', example });
export const flag = (example?: boolean): Structure => ({ type: 'builtin', content: 'boolean', example });
export const ref = (content: TypeTitle): Structure => ({ type: 'ref', content });
/**
 * Without `content` the items are left open, and the schema then has no `items`.
 */
export const list = (content?: Structure): Structure => ({ type: 'array', content });
export const object = (...content: ApiDocumentationField[]): Structure => ({ type: 'object', content });
/**
 * `oneOf('a', 'b')` gives the content `[{ value: 'a' }, { value: 'b' }]`.
 */
export const oneOf = (...values: string[]): Structure => ({ type: 'enum', content: values.map(value => ({ value })) });

export const field = (
  key: string,
  value: Structure,
  description?: string,
  more?: Pick<ApiDocumentationField, 'required' | 'alsoSentAs'>,
): ApiDocumentationField => ({ key, value, description, ...more });
