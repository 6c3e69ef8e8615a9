import { getAbsolutePath } from '@/platform/url/serverUrls';
import { Link } from '@/shell/components/Link';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { TextRow } from '../kit/TextRow';

const TokenEndpoint = () => (
  <Link href="/docs/api/authentication/post-api-v1-oauth-token">{getAbsolutePath('/api/v1/oauth/token')}</Link>
);

const Credentials = () => (
  <li>
    <code>client_id</code> and <code>client_secret</code>: from the registration of your app. You may also send them by
    HTTP Basic authentication instead.
  </li>
);

export const OAuthSetupPage = () => (
  <VoxnikUiListSection>
    <TextRow>
      <p>
        <strong>1. Send users to our OAuth page</strong>
      </p>
      <p>
        Offer a link or a button that opens this address in the browser:{' '}
        <Link href="/docs/api/authentication/get-api-v1-oauth-authorize">
          {getAbsolutePath('/api/v1/oauth/authorize')}
        </Link>
      </p>
      <p>It takes these query parameters:</p>
      <ul>
        <li>
          <code>client_id</code> (required): from the registration of your app.
        </li>
        <li>
          <code>redirect_uri</code> (optional): the redirect URI that you have registered. You may add further query
          parameters to it.
        </li>
        <li>
          <code>state</code> (optional): a text of your own, which comes back unchanged. Compare it, so that nobody else
          can begin the connection.
        </li>
      </ul>
      <p>
        When the user has allowed the access, we send the browser to your redirect URI and add <code>code</code>, the
        authorization code, and your <code>state</code>. After a refusal, there is an <code>error</code> in place of the
        code.
      </p>
    </TextRow>
    <TextRow>
      <p>
        <strong>2. Exchange the authorization code for an access token</strong>
      </p>
      <p>
        Within a minute, send a POST request to <TokenEndpoint />. Its body holds:
      </p>
      <ul>
        <li>
          <code>grant_type</code>: "authorization_code".
        </li>
        <li>
          <code>code</code>: the authorization code.
        </li>
        <Credentials />
      </ul>
      <p>The answer holds:</p>
      <ul>
        <li>
          <code>access_token</code>: authenticates your requests.
        </li>
        <li>
          <code>token_type</code>: always "Bearer".
        </li>
        <li>
          <code>expires_in</code>: for how many seconds the access token is valid.
        </li>
        <li>
          <code>refresh_token</code>: for the next refresh.
        </li>
      </ul>
    </TextRow>
    <TextRow>
      <p>
        <strong>3. Refresh the access token</strong>
      </p>
      <p>
        Send a POST request to the same address, <TokenEndpoint />. This time, its body holds:
      </p>
      <ul>
        <li>
          <code>grant_type</code>: "refresh_token".
        </li>
        <li>
          <code>refresh_token</code>: the one from the last answer.
        </li>
        <Credentials />
      </ul>
      <p>The answer is the same as in step 2.</p>
    </TextRow>
  </VoxnikUiListSection>
);
