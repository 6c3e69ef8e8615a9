import type { ComponentChildren, ComponentType } from 'preact';
import { Link } from '@/shell/components/Link';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { PageRow } from '../kit/PageRow';
import { TextRow } from '../kit/TextRow';
import type { StructurePageId } from './pageIds';

const asPage = (...paragraphs: ComponentChildren[]) => {
  const Page = () => (
    <VoxnikUiListSection>
      {paragraphs.map((paragraph, index) => (
        <TextRow key={index}>
          <p>{paragraph}</p>
        </TextRow>
      ))}
    </VoxnikUiListSection>
  );
  return Page;
};

const FieldsPage = () => (
  <VoxnikUiListSection>
    <TextRow>
      <p>
        Fields are the elements of a collection: each adds one piece of information to its items. Every collection has
        at least one, the primary text field.
      </p>
    </TextRow>
    <TextRow>
      <p>
        The types of fields are called elementcategories. You get them from{' '}
        <Link href="/docs/api/elementcategories/get-api-v1-elementcategories">/api/v1/elementcategories</Link>.
      </p>
    </TextRow>
    <PageRow
      page="api-documentation-detail-constants-elementcategories"
      title="Elementcategories"
      label="View all elementcategories"
    />
    <TextRow>
      <p>
        See how to <Link href="/docs/api/elements/post-api-v1-lists-listid-elements">add fields to a collection</Link>.
      </p>
    </TextRow>
  </VoxnikUiListSection>
);

interface Topic {
  id: StructurePageId;
  title: string;
  Page: ComponentType;
}

/** What the data is made of, in the order in which the chapter tells it. */
export const structureTopics: Topic[] = [
  {
    id: 'structure/api-documentation-structure-organizations',
    title: 'Organizations',
    Page: asPage(
      'An organization is all workspaces that belong to one account. Quotas are counted over an organization.',
      'The API has no documented routes for organizations.',
    ),
  },
  {
    id: 'structure/api-documentation-structure-workspaces',
    title: 'Workspaces',
    Page: asPage(
      'A workspace belongs to an organization and holds collections.',
      'You can read, create and change workspaces, and get their collections, their members and what has happened in them.',
      <>
        Begin with <Link href="/docs/api/workspaces/get-api-v1-workspaces-workspaceallid">getting a workspace</Link>.
      </>,
    ),
  },
  {
    id: 'structure/api-documentation-structure-collections',
    title: 'Collections',
    Page: asPage(
      'A collection, in the code a list, belongs to a workspace and holds items. It is open to its members alone, or public.',
      'People can follow a collection, and it keeps how they prefer to see it.',
      <>
        Begin with <Link href="/docs/api/lists/get-api-v1-lists-listshortid">getting a collection</Link>.
      </>,
    ),
  },
  {
    id: 'structure/api-documentation-structure-items',
    title: 'Items',
    Page: asPage(
      'An item, in the code an entry, belongs to a collection. It has a value for each field, at least for the primary text field.',
      'It also has comments and a history of its changes.',
      <>
        Begin with{' '}
        <Link href="/docs/api/entries/get-api-v1-lists-listallid-entries-listentryallid">getting an item</Link>.
      </>,
    ),
  },
  { id: 'structure/api-documentation-structure-fields', title: 'Fields', Page: FieldsPage },
  {
    id: 'structure/api-documentation-structure-views',
    title: 'Views',
    Page: asPage(
      'A view shows the items of a collection in its own way, for example as a list or in a calendar. The kanban view puts them into columns and rows by the values of their fields.',
      'The API has no documented routes for views.',
    ),
  },
  {
    id: 'structure/api-documentation-structure-filters',
    title: 'Filters',
    Page: asPage(
      'A filter says what the fields of an item must hold. Its terms are combined by AND or OR.',
      'Filters can be attached to views. They are private or public, and people can follow them.',
      'The API has no documented routes for stored filters. Requests for items take a filter of their own.',
    ),
  },
  {
    id: 'structure/api-documentation-structure-users',
    title: 'Users',
    Page: asPage(
      'A user has a name, e-mail addresses and settings.',
      "You can read what belongs to the user who makes the request, and register this user's phones.",
      <>
        Begin with <Link href="/docs/api/users/get-api-v1-users-me">getting the current user</Link>.
      </>,
    ),
  },
  {
    id: 'structure/api-documentation-structure-activities-notifications',
    title: 'Activities & Notifications',
    Page: asPage(
      'Every comment and every change is recorded as an activity.',
      'Some of them reach people as notifications: those of collections, filters and items that they follow. Reminders do, too.',
      <>
        See how to get{' '}
        <Link href="/docs/api/activity/get-api-v1-users-me-activites-limit-skip-filter">your activities</Link> and{' '}
        <Link href="/docs/api/notifications/get-api-v1-users-me-new-notifications-in-minimal-format">
          your new notifications
        </Link>
        .
      </>,
    ),
  },
  {
    id: 'structure/api-documentation-structure-webhooks',
    title: 'Webhooks',
    Page: asPage(
      'A webhook sends news to your app as it happens, so that the app need not ask again and again. Connect the app with an API key.',
      <>
        Begin with <Link href="/docs/api/webhooks/post-api-v1-webhooks">creating a webhook</Link>.
      </>,
    ),
  },
];
