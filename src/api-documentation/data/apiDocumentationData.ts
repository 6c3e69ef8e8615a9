import type { ApiDocumentationData, ApiDocumentationType } from './ApiDocumentation';
import { groups } from './groups/groups';
import { types } from './types/types';

/** Everything that the documentation tells about the routes and types of the server. */
export const apiDocumentationData: ApiDocumentationData = {
  title: 'Voxnik',
  groups,
  types,
  typeLookup: Object.fromEntries(
    types.flatMap(({ title, id }, index) => [
      [title, index],
      [id, index],
    ]),
  ),
};

/** By its title or its id. Undefined for a word that names no type, such as "string". */
export function findType(name: string): ApiDocumentationType | undefined {
  const { types: all, typeLookup } = apiDocumentationData;
  return Object.hasOwn(typeLookup, name) ? all[typeLookup[name]!] : undefined;
}
