import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { PageRow } from '../kit/PageRow';

export const ExamplesPage = () => (
  <VoxnikUiListSection>
    <PageRow
      page="examples/0/api-documentation-example-0-main-page"
      title="Example"
      label="Add a person with a picture to an address book"
    />
    <PageRow
      page="examples/1/api-documentation-example-1-main-page"
      title="Example"
      label="Get all persons of an address book, grouped by a label, that were updated after a given date"
    />
  </VoxnikUiListSection>
);
