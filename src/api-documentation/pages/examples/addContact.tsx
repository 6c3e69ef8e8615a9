import { Link } from '@/shell/components/Link';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { PageRow } from '../../kit/PageRow';
import { TextRow } from '../../kit/TextRow';
import { fieldUuids, labelKey, nameKey } from './addressBook';

export const AddContactPage = () => (
  <VoxnikUiListSection>
    <TextRow>
      <p>
        You keep a collection as an address book. It has a field for the name, one for a <em>label</em> and one for a{' '}
        <em>picture</em>. You have also loaded the{' '}
        <Link href="/docs/api/elementcategories/get-api-v1-elementcategories">elementcategories</Link>, the types that
        fields can have.
      </p>
    </TextRow>
    <TextRow>
      <p>
        First, <Link href="/docs/api/workspaces/get-api-v1-users-me-workspaceswithlists">get your workspaces</Link> with
        their lists. The address book is there, with the <code>id</code> 26. (Answers hold a few more keys than these
        pages show.)
      </p>
    </TextRow>
    <PageRow page="examples/0/api-documentation-example-0-detail-0" title="GET /api/v1/users/me/workspacesWithLists" />
    <TextRow>
      <p>
        Next, <Link href="/docs/api/elements/get-api-v1-lists-listallid-elements">get the fields</Link> of the list.
      </p>
    </TextRow>
    <PageRow page="examples/0/api-documentation-example-0-detail-1" title="GET /api/v1/lists/26/elements" />
    <TextRow>
      <p>
        Now create the entry, with the name of the person and the label "Friends", which has the <code>id</code> 2.
      </p>
    </TextRow>
    <PageRow page="examples/0/api-documentation-example-0-detail-2" title="POST /api/v1/lists/26/entries" />
    <TextRow>
      <p>What do the two keys of this request mean?</p>
    </TextRow>
    <TextRow>
      <p>
        The first one is for the name. It begins with the <code>uuid</code> of the name field,{' '}
        <code>{fieldUuids.name}</code>. That field has the <code>elementcategory</code> 1, and the{' '}
        <code>businessDataDefinition</code> of this category says what an entry holds for it: a text, under the key{' '}
        <code>text</code>.
      </p>
    </TextRow>
    <TextRow>
      <p>
        With an underscore in between, this makes <code>{nameKey}</code>. In this documentation, such keys are written
        as <code>listElementUUID_businessDataKey</code>.
      </p>
    </TextRow>
    <TextRow>
      <p>
        The second key, <code>{labelKey}</code>, is made in the same way for the label. Its value is a list with the{' '}
        <code>id</code> of the chosen label, which you find under <code>predefinedCategories</code> in the{' '}
        <code>elementData</code> of the field. The request is answered with the new entry:
      </p>
    </TextRow>
    <PageRow page="examples/0/api-documentation-example-0-detail-3" title="Example Entry" />
    <TextRow>
      <p>
        To attach the picture, <Link href="/docs/api/entries/put-api-v1-lists-listid-entries-listentryid">update</Link>{' '}
        the entry.
      </p>
    </TextRow>
    <PageRow page="examples/0/api-documentation-example-0-detail-4" title="PUT /api/v1/lists/26/entries/1" />
    <TextRow>
      <p>
        The key of the picture is made like the others. But the number in its value is the <code>id</code> of a file,
        and so the picture has to be{' '}
        <Link href="/docs/api/files/post-api-v1-lists-listallid-elements-elementallid-files">uploaded</Link> for this
        field <strong>first</strong>.
      </p>
    </TextRow>
    <PageRow page="examples/0/api-documentation-example-0-detail-5" title="POST /api/v1/lists/26/elements/236/files" />
    <TextRow>
      <p>
        The answer names the file: its <code>id</code> is 1. With this number in the list, send the update from above,
        and the person has a picture.
      </p>
    </TextRow>
  </VoxnikUiListSection>
);
