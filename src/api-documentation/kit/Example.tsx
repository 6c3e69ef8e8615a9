import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { ApiDocumentationDataStructure } from '../data/ApiDocumentation';
import { exampleOf } from '../data/exampleOf';
import { JsonSample } from './CodeSample';
import { TextRow } from './TextRow';

/** Not shown for a structure without an example, nor for a bare 0. */
export function Example({ of }: { of: ApiDocumentationDataStructure }) {
  const example = exampleOf(of);
  return example ? (
    <VoxnikUiListSection header="Example">
      <TextRow>
        <JsonSample value={example} />
      </TextRow>
    </VoxnikUiListSection>
  ) : null;
}
