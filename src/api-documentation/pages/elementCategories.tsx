import { pick } from 'es-toolkit';
import { elementCategories } from '@/shared/constants/elementCategories';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import type { ElementCategory } from '@/shared/records/element';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { exampleOf } from '../data/exampleOf';
import { ref } from '../data/structures';
import { JsonSample } from '../kit/CodeSample';
import { TextRow } from '../kit/TextRow';

const documentedKeys = Object.keys(exampleOf(ref('ElementCategory')) as ElementCategory) as (keyof ElementCategory)[];

/** As the server sends them. The few behind them serve outlines and schedules, which have no documented routes. */
const shown = elementCategories
  .filter(({ id }) => id <= elementCategoryIds.References)
  .map(category => pick(category, documentedKeys));

export const ElementCategoriesPage = () => (
  <VoxnikUiListSection>
    <TextRow>
      <JsonSample value={shown} />
    </TextRow>
  </VoxnikUiListSection>
);
