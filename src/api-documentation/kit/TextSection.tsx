import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { Prose } from './Prose';
import { TextRow } from './TextRow';

/** Left out without a text. */
export const TextSection = ({ header, text }: { header?: string; text: string | undefined }) =>
  text ? (
    <VoxnikUiListSection header={header}>
      <TextRow>
        <Prose text={text} />
      </TextRow>
    </VoxnikUiListSection>
  ) : null;
