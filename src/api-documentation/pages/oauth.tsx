import { t } from '@/localization/t';
import { Link } from '@/shell/components/Link';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { CodeSample } from '../kit/CodeSample';
import { PageRow } from '../kit/PageRow';
import { TextRow } from '../kit/TextRow';

export const OAuthPage = () => (
  <>
    <VoxnikUiListSection>
      <TextRow>
        <p>
          With OAuth, the users of your app reach their Voxnik data from within your app. In their profile they see
          which apps they have let in, and they can take the access back at any time.
        </p>
      </TextRow>
    </VoxnikUiListSection>
    <VoxnikUiListSection header="How does OAuth work?">
      <TextRow>
        <p>
          We follow the{' '}
          <Link href="https://www.rfc-editor.org/rfc/rfc6749" target="_blank">
            OAuth 2.0 Authorization Framework
          </Link>{' '}
          with its authorization code grant:
        </p>
        <ul>
          <li>
            You <Link href="/docs/api/overview/developer-portal">register your app</Link> as an integration.
          </li>
          <li>A user clicks a button or a link in your app to connect it.</li>
          <li>The user comes to our authorization page, which asks whether your app may have access.</li>
          <li>
            After "{t('OAUTH.AUTHORIZE.ACTION_AUTHORIZE')}", the user returns to your app, with an authorization code as
            a query parameter.
          </li>
          <li>
            Your app sends the code and its client secret to the token exchange endpoint. It gets a bearer token and a
            refresh token, which it needs when the bearer token expires after one hour.
          </li>
          <li>Your app calls the API with the bearer token.</li>
          <li>Once that has expired, your app gets a new one with the refresh token, at the same endpoint.</li>
          <li>This last step works again and again, until the user takes the access back.</li>
        </ul>
      </TextRow>
    </VoxnikUiListSection>
    <VoxnikUiListSection header="Set up your authorization flow">
      <TextRow>
        <p>
          Each request needs the access token in the HTTP header <code>Authorization</code>:
        </p>
        <CodeSample language="http" code="Authorization: Bearer made-up-access-token" />
      </TextRow>
      <PageRow
        page="api-authentication/api-documentation-authentication-oauth-setup"
        title="Retrieve an access token"
        label="How to retrieve an access token for a user"
      />
    </VoxnikUiListSection>
  </>
);
