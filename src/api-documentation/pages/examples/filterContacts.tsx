import { Link } from '@/shell/components/Link';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { PageRow } from '../../kit/PageRow';
import { TextRow } from '../../kit/TextRow';

const dateForm = 'https://developer.mozilla.org/en-US/docs/Web/JavaScript/Reference/Global_Objects/Date/toJSON';

export const FilterContactsPage = () => (
  <VoxnikUiListSection>
    <TextRow>
      <p>
        You have the address book of the first example, and want its persons grouped by their label. But you need only
        those that were updated after a certain date and time, by the clock of the server.
      </p>
    </TextRow>
    <TextRow>
      <p>This is what the list holds now:</p>
    </TextRow>
    <PageRow page="examples/1/api-documentation-example-1-detail-0" title="Example Entries" />
    <TextRow>
      <p>
        The{' '}
        <Link href="/docs/api/entries/post-api-v1-lists-listshortid-entries-filter-list">request for a list view</Link>{' '}
        needs the <code>id</code> of the list, 26, and as <code>groupByElementId</code> that of the label field, 235.
      </p>
    </TextRow>
    <TextRow>
      <p>So that only the persons come back that were updated after the date, it also needs a filter with one term.</p>
    </TextRow>
    <TextRow>
      <p>
        The <code>elementId</code> of the term is 230, the field that tells when an entry was last updated. Its{' '}
        <code>modus</code> is "contains", one of the values of{' '}
        <Link href="/docs/api/type/filtertermmodus">FilterTermModus</Link>.
      </p>
    </TextRow>
    <TextRow>
      <p>
        For a date of your own, the <code>dateType</code> is 10: see{' '}
        <Link href="/docs/api/type/datefiltertermmodus">DateFilterTermModus</Link>. The <code>dateFrom</code> is the
        date in ISO form, as{' '}
        <Link href={dateForm} target="_blank">
          the JSON form of a date
        </Link>{' '}
        gives it. Dates are always sent to the server in this form.
      </p>
    </TextRow>
    <PageRow
      page="examples/1/api-documentation-example-1-detail-1"
      title="Example"
      label="The request and its response"
    />
  </VoxnikUiListSection>
);
