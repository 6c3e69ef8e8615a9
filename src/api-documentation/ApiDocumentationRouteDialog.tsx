/*
 * Turns the ids of a group and a route into the page for that route, or into undefined when either
 * is unknown. `RouteSections` draws the page, and its rows open parameters, the request and the
 * responses as dialogs above it. Request and response share `MessageSections`, since both consist
 * of headers and data. The data is drawn with the rows of the type dialog, so a structure looks
 * the same in both places.
 */
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ObjectDefinition, TypeRow, ValueRows } from './ApiDocumentationTypeDialog';
import type {
  ApiDocumentationParameter,
  ApiDocumentationRequest,
  ApiDocumentationResponse,
  ApiDocumentationRoute,
} from './data/ApiDocumentation';
import { apiDocumentationData, findType } from './data/apiDocumentationData';
import { schemaOf } from './data/schemaOf';
import { documentationDialog, openAbove } from './documentationDialog';
import { JsonSample } from './kit/CodeSample';
import { Example } from './kit/Example';
import { Prose } from './kit/Prose';
import { TextRow } from './kit/TextRow';
import { TextSection } from './kit/TextSection';

/** The route's id "overview" stands for the overview of its group. */
export function ApiDocumentationRouteDialog({ group: groupId, route: routeId }: { group: string; route: string }) {
  // For an unknown group this is undefined, and the optional chaining below carries that through
  // to the result instead of throwing.
  const group = apiDocumentationData.groups.find(({ id }) => id === groupId);
  // Comes before the search among the routes, so the overview would win over a route of that id.
  // In a group without a description the id is looked up like that of a route.
  if (group?.description && routeId === 'overview')
    return documentationDialog('Overview', () => <TextSection text={group.description} />);
  // Ids of routes are unique only within their group, so the search must stay inside the group
  // found above.
  const route = group?.routes.find(({ id }) => id === routeId);
  return route && documentationDialog(route.title, () => <RouteSections route={route} />);
}

/**
 * Called from the click handler, like the two functions below, so nothing is built for rows that
 * nobody opens.
 */
const parameterDialog = (parameter: ApiDocumentationParameter) =>
  documentationDialog(`Parameter: ${parameter.name}`, () => <ParameterSections parameter={parameter} />);

const requestDialog = (request: ApiDocumentationRequest) =>
  documentationDialog(`${request.method} Request`, () => <MessageSections message={request} />);

const responseDialog = (response: ApiDocumentationResponse) =>
  documentationDialog(`Response ${response.statusCode}`, () => <MessageSections message={response} isAnswer />);

/**
 * For rows that open a dialog rather than lead to an address. `as const` keeps `kind` the literal
 * `'action'`; otherwise it would widen to string once spread into a row.
 */
const opensDialog = { kind: 'action', disclosure: true, 'aria-haspopup': 'dialog' } as const;

function RouteSections({ route }: { route: ApiDocumentationRoute }) {
  const { href, description, parameters, request, responses } = route;
  // One of the last three is enough for the request row. A GET that has none of them gets no
  // Request section, as its method already stands under Call.
  const { method, headers, data, body } = request;
  return (
    <>
      <VoxnikUiListSection header="Call">
        <TextRow>
          <code>
            <span class="hljs-keyword">{method}</span> <span class="hljs-string">{href}</span>
          </code>
        </TextRow>
      </VoxnikUiListSection>
      <TextSection header="Description" text={description} />
      {parameters && (
        <VoxnikUiListSection header="URI Parameters">
          {parameters.map(parameter => (
            <VoxnikUiListRow
              key={parameter.name}
              {...opensDialog}
              title={parameter.name}
              subTitle={parameter.description}
              onClick={() => openAbove(parameterDialog(parameter))}
            />
          ))}
        </VoxnikUiListSection>
      )}
      {(headers || data || body) && (
        <VoxnikUiListSection header="Request">
          <VoxnikUiListRow
            {...opensDialog}
            title={`${method} Request`}
            onClick={() => openAbove(requestDialog(request))}
          />
        </VoxnikUiListSection>
      )}
      <VoxnikUiListSection header="Responses">
        {responses.map(response => (
          <VoxnikUiListRow
            key={response.statusCode}
            {...opensDialog}
            title={`Response ${response.statusCode}`}
            onClick={() => openAbove(responseDialog(response))}
          />
        ))}
      </VoxnikUiListSection>
    </>
  );
}

/**
 * What request and response have in common. Without `method` in the type a response fits too; its
 * status code stands in the dialog's title.
 */
interface MessageProps {
  message: Omit<ApiDocumentationRequest, 'method'>;
  /**
   * Adds the JSON schema, provided that there is data to describe.
   */
  isAnswer?: boolean;
}

/**
 * An object goes straight to `ObjectDefinition`, because the header already names it. `ValueRows`
 * would put a row reading `object` on top and indent the fields by one level.
 */
function MessageSections({ message: { headers, data, body }, isAnswer }: MessageProps) {
  // A missing list of headers and an empty one count alike. The sentence stands in only when there
  // is nothing else to show; headers alone are listed without it.
  if (!headers?.length && !data && !body) return <TextSection text="This answer has no body." />;
  return (
    <>
      {headers && headers.length > 0 && (
        <VoxnikUiListSection header="Headers">
          {headers.map(({ name, value }) => (
            <VoxnikUiListRow key={name} title={name} subTitle={value} />
          ))}
        </VoxnikUiListSection>
      )}
      {data && (
        <VoxnikUiListSection header={`Data Structure (${data.type})`}>
          {data.type === 'object' ? <ObjectDefinition content={data.content} /> : <ValueRows value={data} />}
        </VoxnikUiListSection>
      )}
      {body && (
        <VoxnikUiListSection header="Body">
          <TextRow>
            <pre>
              <code>{body}</code>
            </pre>
          </TextRow>
        </VoxnikUiListSection>
      )}
      {data && <Example of={data} />}
      {data && isAnswer && (
        <VoxnikUiListSection header="JSON Schema">
          <TextRow>
            <JsonSample value={schemaOf(data)} indent={2} />
          </TextRow>
        </VoxnikUiListSection>
      )}
    </>
  );
}

function ParameterSections({ parameter }: { parameter: ApiDocumentationParameter }) {
  // Finds types by name only. For `ErrorCode` the section gets a row that opens the type, while
  // `string` or `array[UUID]` gives undefined and leaves the section out.
  const type = findType(parameter.type);
  return (
    <>
      <TextSection header="Description" text={parameter.description} />
      <VoxnikUiListSection header="Attributes">
        <VoxnikUiListRow title={parameter.required ? 'required' : 'optional'} />
      </VoxnikUiListSection>
      {type && (
        <VoxnikUiListSection header="Type">
          <TypeRow typeId={type.title} />
          {type.description && (
            <TextRow>
              <Prose text={type.description} />
            </TextRow>
          )}
        </VoxnikUiListSection>
      )}
      {parameter.value && (
        <VoxnikUiListSection header="Example">
          <VoxnikUiListRow title={parameter.value} />
        </VoxnikUiListSection>
      )}
    </>
  );
}
