/*
 * Turns a request name such as `GET entries/search` and its input into a call of the given
 * `fetch`. `send` builds address, headers and body; `call` and `outcome` both go through it and
 * differ in what they make of the response.
 */
import { type AnswerOf, type InputOf, type RequestName, requests } from '@/shared/requests/requests';

type Input<Name extends RequestName> = InputOf<Name> & { headers?: Record<string, string> };
/**
 * The input can be left out only where an empty object would do, so forgetting a required param
 * does not compile.
 */
type Arguments<Name extends RequestName> = {} extends InputOf<Name> ? [input?: Input<Name>] : [input: Input<Name>];

export type Fetch = (address: string, init?: RequestInit) => Promise<Response>;

interface LooseInput {
  params?: Record<string, unknown>;
  query?: Record<string, unknown>;
  body?: unknown;
  headers?: Record<string, string>;
}

/** Sends requests as the clients do. `fetch` gets addresses without their origin. */
export function createCaller(fetch: Fetch, ownHeaders: Record<string, string> = {}) {
  /** Takes any input, and gives the whole response. */
  function send(name: RequestName, { params = {}, query = {}, body, headers }: LooseInput = {}) {
    const [method, pattern = ''] = name.split(' ');
    const path = pattern.replaceAll(/:(\w+)/g, (_, key: string) => encodeURIComponent(String(params[key])));
    // An array repeats its key and undefined is left out: `{ a: [1, 2], b: undefined }` becomes
    // `a=1&a=2`.
    const pairs = Object.entries(query).flatMap(([key, value]) =>
      value === undefined ? [] : [value].flat().map(item => [key, String(item)]),
    );
    // A form gets no content type here, because `fetch` must add the one with the boundary.
    const isForm = body instanceof FormData;
    return fetch(`${requests[name].base ?? '/api/v1'}/${path}${pairs.length ? `?${new URLSearchParams(pairs)}` : ''}`, {
      method,
      headers: { ...(!isForm && { 'content-type': 'application/json;charset=UTF-8' }), ...ownHeaders, ...headers },
      body: isForm ? body : JSON.stringify(body),
    });
  }

  /** The answer; a refusal is thrown with its `code`. */
  async function call<Name extends RequestName>(name: Name, ...[input]: Arguments<Name>): Promise<AnswerOf<Name>> {
    const response = await send(name, input as LooseInput);
    const type = response.headers.get('content-type');
    const answer = type && (await (type.includes('json') ? response.json() : response.blob()));
    if (!response.ok) throw Object.assign(new Error(), answer.error, { message: `${name}: ${answer.error.message}` });
    return answer;
  }

  /** The code with which the request is refused, or "ok". */
  async function outcome(name: RequestName, input?: LooseInput): Promise<string> {
    const response = await send(name, input);
    if (response.status < 400) return 'ok';
    const { opens, base } = requests[name];
    // Pages and SCIM answers are judged by their status alone, before the body is read.
    if (opens) return `page ${response.status}`;
    if (base === '/api/scim/v2') return `scim ${response.status}`;
    const { error } = await response.json();
    // An `error` that is plain text has no `code` and is returned itself.
    return error.code ?? error;
  }

  return { send, call, outcome };
}
