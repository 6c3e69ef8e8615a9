import type { ComponentChildren, ComponentType } from 'preact';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { CodeSample, JsonSample } from '../../kit/CodeSample';
import { TextRow } from '../../kit/TextRow';
import type { SubPageId } from '../pageIds';
import { attachedPicture, newEntry, updatedAfterNoon } from './addressBook';
import entries from './entries.json';
import fields from './fields.json';
import files from './files.json';
import foundEntries from './foundEntries.json';
import createdEntry from './newEntry.json';
import workspaces from './workspaces.json';

const Section = ({ header, children }: { header?: string; children: ComponentChildren }) => (
  <VoxnikUiListSection header={header}>
    <TextRow>{children}</TextRow>
  </VoxnikUiListSection>
);

const answer = (value: unknown) => () => (
  <Section>
    <JsonSample value={value} />
  </Section>
);

const JsonRequest = ({ line, body }: { line: string; body: unknown }) => (
  <CodeSample
    language="http"
    code={`${line} HTTP/1.1\nContent-Type: application/json\n\n${JSON.stringify(body, null, 4)}`}
  />
);

const upload = `POST /api/v1/lists/26/elements/236/files HTTP/1.1
Content-Type: multipart/form-data; boundary=---BOUNDARY

-----BOUNDARY
Content-Disposition: form-data; name="file"; filename="max.jpg"
Content-Type: image/jpeg

(the bytes of the picture)
-----BOUNDARY--`;

/** Each shows one request or one answer in full. */
export const exampleDetails: Partial<Record<SubPageId, ComponentType>> = {
  'examples/0/api-documentation-example-0-detail-0': answer(workspaces),
  'examples/0/api-documentation-example-0-detail-1': answer(fields),
  'examples/0/api-documentation-example-0-detail-2': () => (
    <Section>
      <JsonRequest line="POST /api/v1/lists/26/entries" body={newEntry} />
    </Section>
  ),
  'examples/0/api-documentation-example-0-detail-3': answer(createdEntry),
  'examples/0/api-documentation-example-0-detail-4': () => (
    <Section>
      <JsonRequest line="PUT /api/v1/lists/26/entries/1" body={attachedPicture} />
    </Section>
  ),
  'examples/0/api-documentation-example-0-detail-5': () => (
    <Section>
      <CodeSample language="http" code={upload} />
      <strong>Response</strong>
      <JsonSample value={files} />
    </Section>
  ),
  'examples/1/api-documentation-example-1-detail-0': answer(entries),
  'examples/1/api-documentation-example-1-detail-1': () => (
    <>
      <Section header="HTTP Request">
        <JsonRequest line="POST /api/v1/lists/26/entries/filter/list" body={updatedAfterNoon} />
      </Section>
      <Section header="HTTP Response">
        <JsonSample value={foundEntries} />
      </Section>
    </>
  ),
};
