import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { TextRow } from '../kit/TextRow';

export const DeveloperPortalPage = () => (
  <VoxnikUiListSection>
    <TextRow>
      <p>
        In the developer portal you register your apps and look after them. Each gets a client id and a client secret.
        It is wise to keep an account of its own for this, which does not depend on one person.
      </p>
    </TextRow>
    <TextRow>
      <p>To register an app, you need:</p>
      <ul>
        <li>
          <strong>Name</strong>: your users see it among the external apps in their integration settings.
        </li>
        <li>
          <strong>Web page</strong>: a link to the site of your app or service. It must begin with "http:" or "https:".
        </li>
        <li>
          <strong>Redirect URI</strong>: the public address to which we send the authorization code once a user has
          agreed.
        </li>
      </ul>
      <p>
        You then get the client id and the client secret, which your app needs to authorize its requests. Keep them in a
        safe place, never share them, and never put them into your source code. They are shown only once and cannot be
        requested again.
      </p>
    </TextRow>
    <VoxnikUiListRow kind="action" title="Open the Voxnik developer portal" href="/developer" target="_blank" />
  </VoxnikUiListSection>
);
