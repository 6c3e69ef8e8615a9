import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { PageRow } from '../kit/PageRow';
import { TextRow } from '../kit/TextRow';

export const AuthenticationPage = () => (
  <VoxnikUiListSection>
    <TextRow>
      <p>
        Every call has to say who makes it, so that data is reached only by those who may reach it. There are two ways.
      </p>
    </TextRow>
    <PageRow page="api-authentication/api-documentation-authentication-api" title="API Key" />
    <PageRow page="api-authentication/api-documentation-authentication-oauth" title="OAuth 2.0 Authorization Flow" />
    <TextRow>
      <p>
        An API key suits your own scripts and small tools, and connects you to automation services. OAuth suits an app
        that other people use, and that works with their data for them.
      </p>
    </TextRow>
  </VoxnikUiListSection>
);
