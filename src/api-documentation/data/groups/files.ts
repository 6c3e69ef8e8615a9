import type { ApiDocumentationGroup } from '../ApiDocumentation';
import { listAllId, required } from '../parameters';
import { route, usualErrors } from '../route';
import { list, ref } from '../structures';

const part = [
  '-----BOUNDARY',
  'Content-Disposition: form-data; name="file"; filename="directions.txt"',
  'Content-Type: text/plain',
  'Content-Transfer-Encoding: 8bit',
  '',
  'Second door on the left.',
  '-----BOUNDARY--',
  '',
];

export const files: ApiDocumentationGroup = {
  id: 'files',
  title: 'Files',
  routes: [
    route('POST', '/api/v1/lists/{listAllId}/elements/{elementAllId}/files', {
      title: 'Upload a file',
      description:
        "Uploads a file for a files field. To attach it, send the answer's `id` in the value of that field when you create or update an entry.",
      parameters: [listAllId, required('elementAllId', 'AllId', '236', 'The files field.')],
      headers: [{ name: 'Content-Type', value: 'multipart/form-data; boundary=---BOUNDARY' }],
      body: part.join('\r\n'),
      answer: list(ref('File')),
      errors: usualErrors,
    }),
  ],
};
