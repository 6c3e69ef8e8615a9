import { serverSetup$ } from '@/platform/serverSetup';
import { getReadableFileSize } from '@/shared/numbers/getReadableFileSize';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { TextRow } from '../kit/TextRow';

const unlimited = 'Not limited.';

const quotasOf = (maxFileSize?: number) => ({
  Users: unlimited,
  Workspaces: unlimited,
  'Items in a collection': unlimited,
  'Files in a collection': unlimited,
  'Size of a file': maxFileSize ? `At most ${getReadableFileSize(maxFileSize)}.` : 'Set by whoever runs the server.',
  'Size of all files in a collection': unlimited,
  'Size of all files in an organization': 'Limited only by the disk of the server.',
});

export const QuotasPage = () => (
  <>
    <VoxnikUiListSection>
      <TextRow>
        <p>
          An organization, that is all workspaces of one account, can have limits on its members and items, and quotas
          on the data that it stores. They are counted over everything in its workspaces. These hold on this server:
        </p>
      </TextRow>
    </VoxnikUiListSection>
    {Object.entries(quotasOf(serverSetup$.getValue().maxFileSize)).map(([header, quota]) => (
      <VoxnikUiListSection key={header} header={header}>
        <TextRow>
          <p>{quota}</p>
        </TextRow>
      </VoxnikUiListSection>
    ))}
    <VoxnikUiListSection>
      <TextRow>
        <p>
          The quotas of an organization may be changed to suit its needs. So do not rely on these values, and always be
          prepared for errors that name a quota.
        </p>
      </TextRow>
    </VoxnikUiListSection>
  </>
);
