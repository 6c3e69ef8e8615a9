import type { InternalRequests } from '@/shared/requests/internalRequests';
import type { AnswerOf, InputOf, RequestName } from '@/shared/requests/requests';
import { buildUrl, stringifyQueryParams } from './requestPath';

/** A header without a value is left out. */
export type HeaderValues = Record<string, string | null | undefined>;

export interface RequestOptions {
  /** These win over the client's own. */
  headers?: HeaderValues;
  signal?: AbortSignal;
  /** Sees the response before its body is read, for what its headers say. */
  onResponse?(response: Response): void;
}

export interface RequestInput extends RequestOptions {
  params?: Record<string, unknown>;
  query?: Record<string, unknown>;
  body?: unknown;
}

/** `rest('GET lists/:listAllId', { params: { listAllId: 7 } })` */
export type RestClient<Names extends RequestName = Exclude<RequestName, keyof InternalRequests>> = <Name extends Names>(
  name: Name,
  ...input: object extends InputOf<Name>
    ? [input?: InputOf<Name> & RequestOptions]
    : [input: InputOf<Name> & RequestOptions]
) => Promise<AnswerOf<Name>>;

/** A REST client as those see it who wrap one. */
export type Send = (name: string, input?: RequestInput) => Promise<unknown>;

export interface RestSettings {
  serverUrl: string;
  basePath?: '/api/v1' | '/api/internal';
  version: string;
  appType: string;
  fetch: (url: string, init: RequestInit) => Promise<Response>;
  /** Asked anew for every request. */
  getHeaders(): HeaderValues | Promise<HeaderValues>;
}

export const bearer = (token: string | null | undefined) => (token ? `Bearer ${token}` : '');

/**
 * Sends requests to the configured server, and only there. A refusal fails with the server's error record and its
 * `statusCode`; every other failure has no `code`. It neither repeats a request nor ends one.
 */
export function createRestClient(settings: RestSettings): RestClient {
  const { serverUrl, basePath = '/api/v1', version, appType, fetch, getHeaders } = settings;
  const send: Send = async (name, { params, query, body, headers, signal, onResponse } = {}) => {
    const [method, path = ''] = name.split(' ');
    const url = `${serverUrl}${basePath}/${buildUrl(path, params)}${stringifyQueryParams(query)}`;
    const isForm = body instanceof FormData;
    const allHeaders = Object.entries({
      'content-type': isForm ? null : 'application/json;charset=UTF-8',
      accept: 'application/json',
      'voxnik-client-version': version,
      'voxnik-app-type': appType,
      ...(await getHeaders()),
      ...headers,
    }).filter((header): header is [string, string] => header[1] != null);

    signal?.throwIfAborted();
    const response = await fetch(url, {
      method,
      headers: Object.fromEntries(allHeaders),
      body: isForm ? body : JSON.stringify(body),
      credentials: 'same-origin',
      signal,
    });
    onResponse?.(response);
    if (!response.ok) throw await failureOf(response);
    const type = response.headers.get('content-type');
    if (!type) return null;
    // Only exports are files. Anything else that is not JSON, such as a hotspot's sign-in page, is a failure.
    return /^(application\/pdf|text\/csv)/.test(type) ? response.blob() : response.json();
  };
  return send as RestClient;
}

async function failureOf(response: Response): Promise<unknown> {
  const statusCode = response.status;
  const { error } = (await response.json().catch(() => null)) ?? {};
  if (typeof error?.code === 'string') return { ...error, statusCode };
  return Object.assign(new Error(`The server answered with the status ${statusCode}.`), { statusCode });
}
