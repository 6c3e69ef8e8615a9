import type { List, Workspace } from '@/shared/records/list';
import type { Bytes } from '@/shared/requests/request';
import type { AnswerOf, BodyOf, ParameterNames, QueryOf, RequestName } from '@/shared/requests/requests';
import type { ParameterSchema, Validated } from '@/shared/validateParameters';
import type { UserRow } from '../accounts/users';
import type { Caller, Change } from '../core/change';
import { type Context, type Part, perServer } from '../core/Context';
import type { Waiting } from '../core/portion';
import type { Exchange } from './identifyCaller';

/** The object of the path on which the caller's permission has been checked. A request for staff has none. */
type Target<Name extends RequestName> =
  'listAllId' extends ParameterNames<Name>
    ? { list: List }
    : 'workspaceAllId' extends ParameterNames<Name>
      ? { workspace: Workspace }
      : 'organizationId' extends ParameterNames<Name>
        ? { organizationId: number }
        : unknown;

export type Input<Name extends RequestName> = Target<Name> & {
  params: Record<ParameterNames<Name>, string>;
  /** The keys of the body that `schema` names; the request is refused when they do not fit. */
  body<const Schema extends ParameterSchema>(schema: Schema): Validated<Schema, BodyOf<Name>>;
  query<const Schema extends ParameterSchema>(schema: Schema): Validated<Schema, QueryOf<Name>>;
  /** For a body whose keys are not known beforehand. */
  uncheckedBody: unknown;
  http: Exchange;
};

type SignedIn = { user: UserRow };

/** A request inside its transaction. */
export type Call<Name extends RequestName> = Change & Input<Name> & SignedIn;
export type OpenCall<Name extends RequestName> = Change & Input<Name>;

/** A request that has to wait for something, and so opens its transaction itself. */
export type SlowCall<Name extends RequestName, Who = SignedIn> = Context &
  Caller &
  Input<Name> &
  Who & {
    /** Checks the caller's rights anew. Call it once, and return what it returns. */
    change<Result>(work: (c: OpenCall<Name> & Who) => Result): Result;
  };

/** Nothing is sent as status 204; bytes as a buffer or a stream, their headers set on `http.reply`. */
type Answer<Of> = Of extends Bytes ? Buffer | NodeJS.ReadableStream : Of extends null ? null | void : Of;
type Answered<Name extends RequestName> = Answer<AnswerOf<Name>>;

export interface RouteOptions {
  /** For what a browser loads by its address. Never for a request that changes anything: other sites can send those. */
  acceptsCookie?: boolean;
  /** The body may be a multipart form, or as large as a file in base64. */
  isUpload?: boolean;
  /** Guessing must be slow here, or mails scarce. */
  isRateLimited?: boolean;
  /**
   * In bytes, where a guest's body may be longer than others. Asked before the body is read: the place to refuse whoever
   * does not know a secret.
   */
  guestBodyLimit?(call: Context & { http: Exchange }): number;
}

export interface Route extends RouteOptions {
  name: RequestName;
  isSlow: boolean;
  needsUser: boolean;
  handle(call: never, ...portion: never[]): unknown;
  /** Only of a request that is carried out in portions. */
  plan?(call: never): Planned<unknown, unknown>;
}

export const routes = perServer((): Route[] => []);

const define =
  (definition: Route): Part =>
  server =>
    void routes(server).push(definition);

/**
 * Serves a request of the shared table for a signed-in caller, who has the permission that the table names. The
 * handler is one change.
 */
export const route = <Name extends RequestName>(
  name: Name,
  handle: (c: Call<Name>) => Answered<Name>,
  options?: RouteOptions,
) => define({ ...options, name, handle, isSlow: false, needsUser: true });

/** For a request that guests may send too: to anybody's resources, or to a published list. */
export const openRoute = <Name extends RequestName>(
  name: Name,
  handle: (c: OpenCall<Name>) => Answered<Name>,
  options?: RouteOptions,
) => define({ ...options, name, handle, isSlow: false, needsUser: false });

export type PlannedCall<Name extends RequestName> = Omit<Call<Name>, 'http'>;

export interface Planned<Portion, Shared> {
  portions: Portion[];
  shared?: Shared;
  /** Run after the portions of a long change, also when the first of these is refused. */
  followUps?: Waiting[];
  /** Whether a single portion will leave some, and so has to begin a long change. */
  leavesFollowUps?: boolean;
}

/** A change of any number of records, in portions between which others are served. */
export interface Plan<Name extends RequestName, Portion, Shared> {
  /**
   * Settles what is meant, as plain data in portions that each take a few hundredths of a second. What `shared` holds is
   * handed to each of them.
   */
  plan(c: PlannedCall<Name>): Portion[] | Planned<Portion, Shared>;
  /**
   * Makes a portion once, however often the server stops. The caller's rights are checked anew each time. Answers that
   * are lists are strung together, of others the last one counts.
   */
  make(c: PlannedCall<Name>, portion: Portion, shared: Shared): Answered<Name> | undefined;
}

/** For a change of so many records that one transaction would hold up everybody. A single portion is one change. */
export const longRoute = <Name extends RequestName, Portion, Shared = undefined>(
  name: Name,
  { plan, make }: Plan<Name, Portion, Shared>,
) =>
  define({
    name,
    plan(c: PlannedCall<Name>) {
      const planned = plan(c);
      return Array.isArray(planned) ? { portions: planned } : planned;
    },
    handle: make,
    isSlow: false,
    needsUser: true,
  });

export const slowRoute = <Name extends RequestName>(
  name: Name,
  handle: (call: SlowCall<Name>) => Promise<Answered<Name>>,
  options?: RouteOptions,
) => define({ ...options, name, handle, isSlow: true, needsUser: true });

export const slowOpenRoute = <Name extends RequestName>(
  name: Name,
  handle: (call: SlowCall<Name, unknown>) => Promise<Answered<Name>>,
  options?: RouteOptions,
) => define({ ...options, name, handle, isSlow: true, needsUser: false });
