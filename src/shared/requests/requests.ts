import type { AllId } from '../records/base';
import { accountRequests } from './accountRequests';
import { activityRequests } from './activityRequests';
import { entryRequests } from './entryRequests';
import { integrationRequests } from './integrationRequests';
import { internalRequests, staffRequests } from './internalRequests';
import { listRequests } from './listRequests';
import { oAuthRequests } from './oAuthRequests';
import { organizationRequests } from './organizationRequests';
import { samlRequests } from './samlRequests';
import { scimRequests } from './scimRequests';

/**
 * The service's REST interface, by method and path below its base. The server makes its routes and their checks of
 * rights from it. Clients need only its types: a request's name is all that it takes to send it.
 */
export const requests = {
  ...accountRequests,
  ...listRequests,
  ...entryRequests,
  ...activityRequests,
  ...oAuthRequests,
  ...organizationRequests,
  ...samlRequests,
  ...scimRequests,
  ...integrationRequests,
  ...staffRequests,
  ...internalRequests,
};

export type RequestName = keyof typeof requests;

type Shapes = { [Name in RequestName]: NonNullable<(typeof requests)[Name]['shape']> };

export type AnswerOf<Name extends RequestName> = Shapes[Name]['answer'];
export type BodyOf<Name extends RequestName> = Shapes[Name]['body'];
export type QueryOf<Name extends RequestName> = Shapes[Name]['query'];

/** The placeholders of a path. */
export type ParameterNames<Path extends string> = Path extends `${string}:${infer Rest}`
  ? Rest extends `${infer Name}/${infer Tail}`
    ? Name | ParameterNames<Tail>
    : Rest
  : never;

export type ParametersOf<Name extends RequestName> = Record<ParameterNames<Name>, AllId>;

/** What a caller gives: the values of the path, the body and the query, each only where the request has one. */
export type InputOf<Name extends RequestName> = ([ParameterNames<Name>] extends [never]
  ? { params?: undefined }
  : { params: ParametersOf<Name> }) &
  (undefined extends BodyOf<Name> ? { body?: BodyOf<Name> } : { body: BodyOf<Name> }) & { query?: QueryOf<Name> };
