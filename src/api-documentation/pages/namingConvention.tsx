import { Link } from '@/shell/components/Link';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { TextRow } from '../kit/TextRow';

const names = [
  ['Workspace', 'Workspace'],
  ['Collection', 'List'],
  ['Item', '(List)Entry'],
  ['Field', '(List)Element'],
  ['My Favorites', 'UserTags'],
  ['My Team', 'UserAssignments'],
  ['My Calendar', 'UserCalendar'],
];

export const NamingConventionPage = () => (
  <>
    <VoxnikUiListSection>
      <TextRow>
        <p>
          Some things have another name in the code than on the screen: the words of the product have changed over time,
          and those of the code have stayed.
        </p>
      </TextRow>
      <TextRow>
        <p>
          Use the official names in everything that people read, such as error messages, and the aliases for names in
          your code.
        </p>
      </TextRow>
      <TextRow>
        <table>
          <thead>
            <tr>
              <th>Official</th>
              <th>Alias</th>
            </tr>
          </thead>
          <tbody>
            {names.map(([official, alias]) => (
              <tr key={official}>
                <td>
                  <strong>{official}</strong>
                </td>
                <td>
                  <em>{alias}</em>
                </td>
              </tr>
            ))}
          </tbody>
        </table>
      </TextRow>
      <TextRow>
        <p>This documentation uses the aliases throughout.</p>
      </TextRow>
    </VoxnikUiListSection>
    <VoxnikUiListSection header="AllIDs">
      <TextRow>
        <p>Nearly everything that the server returns has three identifiers:</p>
        <ul>
          <li>
            <code>id</code>: a unique positive integer. It is always made by the server.
          </li>
          <li>
            <code>shortId</code>: a text of 7 to 14 characters with at least one letter. It stands in addresses, and
            wherever a short identifier is shown.
          </li>
          <li>
            <code>uuid</code>: a version 4 UUID as defined by{' '}
            <Link href="https://www.rfc-editor.org/rfc/rfc4122" target="_blank">
              RFC 4122
            </Link>
            . You may make it yourself in some requests, for example when you create an item.
          </li>
        </ul>
        <p>
          A parameter of the type <code>AllId</code> takes any of the three.
        </p>
      </TextRow>
    </VoxnikUiListSection>
  </>
);
