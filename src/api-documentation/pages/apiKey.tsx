import { t } from '@/localization/t';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { CodeSample } from '../kit/CodeSample';
import { TextRow } from '../kit/TextRow';

const path = '/api/v1/auth/currentuser';
const header = 'Voxnik-API-Key: Ma4eUpK3-ThisIsNoRealKeyOnlyASample0123456';

export const ApiKeyPage = () => (
  <>
    <VoxnikUiListSection>
      <TextRow>
        <p>
          You find your personal API key in your profile, under the integrations. The first time, make one with "
          {t('PROFILE.SETTINGS.API_KEY.GENERATE')}".
        </p>
      </TextRow>
      <TextRow>
        <p>
          The key gives immediate access to everything that you can see and change, also to what others share with you.
          Only your account itself, such as its password, is closed to it.
        </p>
      </TextRow>
      <TextRow>
        <p>
          So never share it. If you have lost it, or somebody else may have seen it, make a new one: the old one stops
          working at once.
        </p>
      </TextRow>
      <TextRow>
        <p>
          A key has 41 characters: 8 letters and digits, a hyphen, and 32 further letters and digits. Send it with each
          request in the HTTP header <code>Voxnik-API-Key</code>.
        </p>
      </TextRow>
    </VoxnikUiListSection>
    <VoxnikUiListSection header="Example">
      <TextRow>
        <CodeSample language="http" code={`GET ${path} HTTP/1.1\nContent-Type: application/json\n${header}`} />
        <p>On a command line:</p>
        <CodeSample language="bash" code={`curl -H '${header}' ${getAbsolutePath(path)}`} />
      </TextRow>
    </VoxnikUiListSection>
  </>
);
