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
  answer?: Body;
  /** The status of the successful answer; 200, or 204 for one without a body. */
  status?: number;
  errors: number[];
  /** What the errors come with. */
  errorBody?: Body;
}

/** A browser opens some addresses, and shows people the page that it gets. */
type Body = ApiDocumentationDataStructure | 'page';

/** The errors of a request that names something which the caller may not see or change. */
export const usualErrors = [400, 401, 403, 404, 500];

const usualErrorBody = object(field('error', ref('BrolixError')));

const respond = (statusCode: number, body?: Body): ApiDocumentationResponse => ({
  statusCode: String(statusCode),
  headers: body ? [{ name: 'Content-Type', value: body === 'page' ? 'text/html' : 'application/json' }] : [],
  data: body === 'page' ? undefined : body,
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
  { answer, status = answer ? 200 : 204, errors, errorBody = usualErrorBody, headers, data, body, ...texts }: RouteText,
): ApiDocumentationRoute {
  return {
    id: `${method.toLowerCase()}-${slug(href)}`,
    href,
    ...texts,
    request: { method, headers, data, body },
    responses: [respond(status, answer), ...errors.map(status => respond(status, errorBody))],
  };
}
