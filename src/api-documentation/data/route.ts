import type {
  ApiDocumentationDataStructure,
  ApiDocumentationRequest,
  ApiDocumentationResponse,
  ApiDocumentationRoute,
} from './ApiDocumentation';
import { field, object, ref } from './structures';

interface RouteText
  extends Pick<ApiDocumentationRoute, 'title' | 'description' | 'parameters'>, Omit<ApiDocumentationRequest, 'method'> {
  /** The body of the successful answer. */
  answer?: ApiDocumentationDataStructure;
  /** Of the successful answer; 200, or 204 for one without a body. */
  status?: number;
  errors: number[];
}

/** Of a request that names something which the caller may not see or change. */
export const usualErrors = [400, 401, 403, 404, 500];

const errorBody = object(field('error', ref('BrolixError')));

const respond = (statusCode: number, data?: ApiDocumentationDataStructure): ApiDocumentationResponse => ({
  statusCode: String(statusCode),
  headers: data ? [{ name: 'Content-Type', value: 'application/json' }] : [],
  data,
});

const slug = (href: string) =>
  href
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');

/** A route with the id and the answers that follow from the rest. */
export function route(
  method: ApiDocumentationRequest['method'],
  href: string,
  { answer, status = answer ? 200 : 204, errors, headers, data, body, ...texts }: RouteText,
): ApiDocumentationRoute {
  return {
    id: `${method.toLowerCase()}-${slug(href)}`,
    href,
    ...texts,
    request: { method, headers, data, body },
    responses: [respond(status, answer), ...errors.map(status => respond(status, errorBody))],
  };
}
