import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { CodeSample } from '../kit/CodeSample';
import { TextRow } from '../kit/TextRow';
import { invalidList } from './errorSamples';

const { statusCode, code, name, description } = invalidList.error;

const body = `{
    "error": {
        "statusCode": ${statusCode}, // the HTTP status
        "code": "${code}", // our code for this error
        "name": "${name}", // the kind of error
        "description": "${description}", // in words, often for this very case
        "additionalParameters": {} // room for more about the error; not in use
    }
}`;

export const InvalidListPage = () => (
  <VoxnikUiListSection>
    <TextRow>
      <p>
        <strong>Response</strong>{' '}
        <code>
          {statusCode} {name}
        </code>
      </p>
      <CodeSample language="js" code={body} />
    </TextRow>
  </VoxnikUiListSection>
);
