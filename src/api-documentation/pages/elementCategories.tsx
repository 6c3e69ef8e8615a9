import { omit } from 'es-toolkit';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { elementCategories } from '@/shared/constants/elementCategories';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { JsonSample } from '../kit/CodeSample';
import { TextRow } from '../kit/TextRow';

/** In the form in which the server sends them. The types behind them serve outlines and schedules of the app itself. */
const shown = elementCategories
  .filter(({ id }) => id <= elementCategoryIds.References)
  .map(each => omit(each, ['singleton']));

export const ElementCategoriesPage = () => (
  <VoxnikUiListSection>
    <TextRow>
      <JsonSample value={shown} />
    </TextRow>
  </VoxnikUiListSection>
);
