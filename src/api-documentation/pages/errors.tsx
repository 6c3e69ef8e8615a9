import { Link } from '@/shell/components/Link';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { PageRow } from '../kit/PageRow';
import { TextRow } from '../kit/TextRow';

export const ErrorsPage = () => (
  <VoxnikUiListSection>
    <TextRow>
      <p>
        Every error has a code of its own. Here is the <Link href="/docs/api/type/errorcode">list of all codes</Link>.
      </p>
    </TextRow>
    <TextRow>
      <p>This is how a failed request is answered:</p>
    </TextRow>
    <PageRow
      page="api-documentation-errors-invalid-list"
      title="Error Response Example"
      label="GET /api/v1/lists/this-is-an-invalid-list"
    />
  </VoxnikUiListSection>
);
