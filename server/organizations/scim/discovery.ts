/*
 * Answers what a provider asks about the server: its abilities, its kinds of resources and their
 * schemas. `discover` builds the whole list for the asked kind, then picks the entry with the
 * given id or wraps the list as a response. The schemas come from the library and are cut down by
 * `keptOf` to the names in the `empty` values of our resources, so an attribute added there shows
 * up here too.
 */
import { isRecord } from '../../core/shapes';
import type { Context } from '../../core/Context';
import type { OrganizationRow } from '../tables';
import { groupResource } from './groupResource';
import { listResponse } from './listResponse';
import { addressOf, type Values } from './Resource';
import { userResource } from './userResource';

/** The most that one answer lists. */
export const longestPage = 200;

const abilities = {
  patch: { supported: true },
  bulk: { supported: false, maxOperations: 0, maxPayloadSize: 0 },
  filter: { supported: true, maxResults: longestPage },
  changePassword: { supported: false },
  sort: { supported: false },
  etag: { supported: false },
  authenticationSchemes: [
    { type: 'oauthbearertoken', name: 'Bearer Token', description: "The secret in the organization's settings." },
  ],
};

interface Attribute {
  name: string;
  subAttributes?: Attribute[];
}

/** Without the attributes that we do not keep. */
const keptOf = (attributes: Attribute[], values: Values): Attribute[] =>
  attributes
    .filter(({ name }) => name in values)
    .map(attribute => {
      // Only an attribute whose empty value is a record is narrowed further, by the keys of that
      // record.
      const within = values[attribute.name];
      return isRecord(within)
        ? { ...attribute, subAttributes: keptOf(attribute.subAttributes ?? [], within) }
        : attribute;
    });

/**
 * What providers can ask about the server itself (RFC 7644, section 4), or undefined. The library that knows the
 * standard's schemas is only loaded for this.
 */
export async function discover(c: Context, organization: OrganizationRow, kind: string, id?: string) {
  if (!['ServiceProviderConfig', 'ResourceTypes', 'Schemas'].includes(kind)) return undefined;
  const { default: scim } = await import('scimmy');
  const address = addressOf(c, organization, kind);
  // There is one configuration and no list of them, so an id after it finds nothing.
  if (kind === 'ServiceProviderConfig')
    return id ? undefined : new scim.Schemas.ServiceProviderConfig(abilities, address);
  // `empty` holds what a provider can set. `groups` is added by hand, or `keptOf` would drop it
  // from the schema of users.
  const kinds = [
    { type: scim.Resources.User, values: { ...userResource.empty, groups: [] } },
    { type: scim.Resources.Group, values: groupResource.empty },
  ];
  const all: { id: string }[] =
    kind === 'ResourceTypes'
      ? kinds.map(({ type }) => new scim.Schemas.ResourceType(type.describe(), address))
      : kinds.map(({ type, values }) => {
          const schema = type.schema.definition.describe(address);
          return { ...schema, attributes: keptOf(schema.attributes as Attribute[], values) };
        });
  return id ? all.find(each => each.id === id) : listResponse(all);
}
