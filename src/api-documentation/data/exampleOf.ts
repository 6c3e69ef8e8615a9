import type { ApiDocumentationDataStructure } from './ApiDocumentation';
import { findType } from './apiDocumentationData';

/** The value that stands for a structure; undefined where the documentation has none. */
export function exampleOf(structure: ApiDocumentationDataStructure): unknown {
  switch (structure.type) {
    case 'builtin':
      return structure.example;
    case 'enum':
      return structure.content[0]?.value;
    case 'ref': {
      const type = findType(structure.content);
      return type && exampleOf(type);
    }
    case 'array': {
      const item = structure.content && exampleOf(structure.content);
      return item === undefined ? [] : [item];
    }
    case 'object':
      return Object.fromEntries(structure.content.map(({ key, value }) => [key, exampleOf(value)]));
  }
}
