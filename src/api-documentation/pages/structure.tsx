import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { PageRow } from '../kit/PageRow';
import { TextRow } from '../kit/TextRow';
import { structureTopics } from './structureTopics';

export const StructurePage = () => (
  <VoxnikUiListSection>
    <TextRow>
      <p>
        All data lies in workspaces, collections and items. Fields of different types add information to the items, and
        views and filters change how it is seen. What users do is recorded, and sometimes sent to others as a
        notification. Read more about each of these:
      </p>
    </TextRow>
    {structureTopics.map(({ id, title }) => (
      <PageRow key={id} page={id} title={title} />
    ))}
  </VoxnikUiListSection>
);
