import type { TypeTitle } from './types/typeTitles';

export type Primitive = 'string' | 'number' | 'boolean';

export interface ApiDocumentationEnumValue {
  value: string | number;
  description?: string;
}

/** The form of a value. Its example is computed by `exampleOf`, its JSON schema by `schemaOf`. */
export type ApiDocumentationDataStructure =
  | { type: 'builtin'; content: Primitive; example?: string | number | boolean }
  /** Without fields: an object of unspecified keys. */
  | { type: 'object'; content: ApiDocumentationField[] }
  /** Without content: a list of unspecified items. */
  | { type: 'array'; content?: ApiDocumentationDataStructure }
  | { type: 'enum'; content: ApiDocumentationEnumValue[] }
  | { type: 'ref'; content: TypeTitle };

/** Descriptions are plain text: `…` makes code, an empty line begins a paragraph. */
export interface ApiDocumentationField {
  /** A key that stands for many is written as a pattern, such as `listElementUUID_businessDataKey`. */
  key: string;
  value: ApiDocumentationDataStructure;
  description?: string;
  required?: boolean;
  /** What else the server sends here; part of the schema. */
  alsoSentAs?: readonly (Primitive | 'object' | 'null')[];
}

export type ApiDocumentationType = ApiDocumentationDataStructure & {
  title: TypeTitle;
  /** The title in lower case, as in the type's address. */
  id: string;
  description?: string;
};

export interface ApiDocumentationParameter {
  name: string;
  type: TypeTitle | Primitive | `array[${TypeTitle | Primitive}]`;
  required: boolean;
  description?: string;
  /** An example. */
  value?: string;
}

export interface ApiDocumentationHeader {
  name: string;
  value: string;
}

export interface ApiDocumentationRequest {
  method: 'GET' | 'POST' | 'PUT' | 'DELETE';
  headers?: ApiDocumentationHeader[];
  /** A JSON body. */
  data?: ApiDocumentationDataStructure;
  /** An example of a body that is not JSON. */
  body?: string;
}

export interface ApiDocumentationResponse {
  /** Three digits. */
  statusCode: string;
  headers: ApiDocumentationHeader[];
  /** Absent for an answer that is empty or a page. */
  data?: ApiDocumentationDataStructure;
}

export interface ApiDocumentationRoute {
  /** Unique in its group, made of method and address. */
  id: string;
  title: string;
  /** With parameters in braces: "/api/v1/lists/{listAllId}/activities{?limit,skip}". */
  href: string;
  description: string;
  /** Those of the path first, in its order. Absent when there are none. */
  parameters?: ApiDocumentationParameter[];
  request: ApiDocumentationRequest;
  responses: ApiDocumentationResponse[];
}

export interface ApiDocumentationGroup {
  id: string;
  title: string;
  /** Given, the group has an overview. */
  description?: string;
  routes: ApiDocumentationRoute[];
}

export interface ApiDocumentationData {
  title: string;
  groups: ApiDocumentationGroup[];
  types: ApiDocumentationType[];
  /** A type's place in `types`, by its title and by its id. */
  typeLookup: Record<string, number | undefined>;
}
