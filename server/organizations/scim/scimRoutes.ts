import { timingSafeEqual } from 'node:crypto';
import { isNil, mapValues, omitBy } from 'es-toolkit';
import type { Context } from '../../core/Context';
import { Refusal } from '../../core/Refusal';
import { hashOf } from '../../core/secrets';
import { integer, isRecord, optional, text } from '../../core/shapes';
import { bodyLimits } from '../../http/bodyLimits';
import { bearerToken, type Exchange } from '../../http/identifyCaller';
import { openRoute, slowOpenRoute } from '../../http/route';
import { type OrganizationRow, organizations } from '../tables';
import { discover, longestPage } from './discovery';
import { groupResource } from './groupResource';
import { listResponse } from './listResponse';
import { patched, withGiven } from './patch';
import { readFilter } from './readFilter';
import type { Resource, Values } from './Resource';
import { scimJson } from './scimError';
import { userResource } from './userResource';

interface Asked {
  http: Exchange;
  params: { scimOrganizationId: string; resources: string };
}

/** The organization whose secret the caller knows. Others answer as if they did not exist. */
function admitted(c: Context & Asked): OrganizationRow {
  const organization = organizations(c).find(c.params.scimOrganizationId);
  const stored = organization?.scimIsEnabled && organization.scimSecretHash;
  const given = hashOf(bearerToken(c.http.request) ?? '');
  if (!stored || !timingSafeEqual(Buffer.from(given), Buffer.from(stored))) {
    c.http.reply.header('www-authenticate', 'Bearer');
    throw new Refusal('SESSION_INVALID', "This needs the secret of an organization's provisioning, while that is on.");
  }
  c.http.reply.type(scimJson);
  return organization;
}

/** For requests that may be long. Strangers are turned down before theirs are read. */
const providerRoute: typeof openRoute = (name, handle) =>
  openRoute(name, handle, {
    guestBodyLimit(c) {
      admitted({ ...c, params: c.http.request.params as Asked['params'] });
      return bodyLimits.provisioning;
    },
  });

const resources: Record<string, Resource<{ id: number }>> = {
  Users: userResource as Resource<never>,
  Groups: groupResource as Resource<never>,
};

function requested(c: Context & Asked) {
  const organization = admitted(c);
  const resource = Object.hasOwn(resources, c.params.resources) && resources[c.params.resources];
  if (!resource) throw new Refusal('NOT_FOUND');
  return { organization, resource };
}

function requestedRow(c: Context & Asked & { params: { resourceId: string } }) {
  const { organization, resource } = requested(c);
  const row = resource.find(c, organization, c.params.resourceId);
  if (!row) throw new Refusal('NOT_FOUND', `There is no "${c.params.resourceId}" among the ${c.params.resources}.`);
  return { organization, resource, row };
}

const page = { startIndex: optional(integer), count: optional(integer), filter: optional(text()) };
const selection = { attributes: optional(text()), excludedAttributes: optional(text()) };

const namesIn = (list: string) =>
  list
    .toLowerCase()
    .split(',')
    .map(name => name.trim().replace(/^urn:.*:/, ''));

/** With its schema, and only the attributes that were asked for. Those without a value are left out. */
function answer(
  { id, ...values }: Values,
  kind: string,
  { attributes, excludedAttributes }: Partial<Record<keyof typeof selection, string>> = {},
): Values {
  const wanted = attributes && new Set(namesIn(attributes).map(name => name.split('.')[0]));
  const unwanted = new Set(namesIn(excludedAttributes ?? ''));
  const schemas = [`urn:ietf:params:scim:schemas:core:2.0:${kind.slice(0, -1)}`];
  const isLeftOut = (value: unknown, name: string) =>
    isNil(value) || (wanted ? !wanted.has(name.toLowerCase()) : unwanted.has(name.toLowerCase()));
  const filled = mapValues(omitBy(values, isLeftOut), value => (isRecord(value) ? omitBy(value, isNil) : value));
  return { schemas, id, ...filled };
}

export const scimRoutes = [
  slowOpenRoute('GET organizations/:scimOrganizationId/:resources', async call => {
    const about = await discover(call, admitted(call), call.params.resources);
    if (about) return about as unknown as Values;
    const { organization, resource } = requested(call);
    const { startIndex, count, filter, ...selected } = call.query({ ...page, ...selection });
    const isWanted = filter === undefined ? () => true : readFilter(filter);
    const found = resource
      .all(call, organization)
      .map(row => resource.valuesOf(call, organization, row))
      .filter(isWanted);
    const list = listResponse(found, startIndex, Math.min(count ?? longestPage, longestPage));
    return { ...list, Resources: list.Resources.map(values => answer(values, call.params.resources, selected)) };
  }),

  slowOpenRoute('GET organizations/:scimOrganizationId/:resources/:resourceId', async call => {
    const about = await discover(call, admitted(call), call.params.resources, call.params.resourceId);
    if (about) return about as unknown as Values;
    const { organization, resource, row } = requestedRow(call);
    return answer(resource.valuesOf(call, organization, row), call.params.resources, call.query(selection));
  }),

  providerRoute('POST organizations/:scimOrganizationId/:resources', c => {
    const { organization, resource } = requested(c);
    const row = resource.create(c, organization, withGiven(resource.empty, c.uncheckedBody));
    const values = resource.valuesOf(c, organization, row);
    c.http.reply.code(201).header('location', (values.meta as Values).location);
    return answer(values, c.params.resources);
  }),

  ...(['PUT', 'PATCH'] as const).map(method =>
    providerRoute(`${method} organizations/:scimOrganizationId/:resources/:resourceId`, c => {
      const { organization, resource, row } = requestedRow(c);
      const before = resource.valuesOf(c, organization, row);
      const settable = omitBy(before, (_, name) => !(name in resource.empty));
      const after = (method === 'PUT' ? withGiven : patched)(settable, c.uncheckedBody);
      const updated = resource.update(c, organization, row, settable, after);
      return answer(resource.valuesOf(c, organization, updated), c.params.resources);
    }),
  ),

  openRoute('DELETE organizations/:scimOrganizationId/:resources/:resourceId', c => {
    const { organization, resource, row } = requestedRow(c);
    resource.remove(c, organization, row);
  }),
];
