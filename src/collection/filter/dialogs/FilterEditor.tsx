import type { ComponentChildren } from 'preact';
import { loadFilterControls } from '@/controls/filter/loadFilterControls';
import type { Element } from '@/shared/records/element';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { ListFilter } from '../ListFilter';
import { filterAllElements } from '../ListFilterTerm';

interface Props {
  filter: ListFilter;
  listElements: readonly Element[];
  autofocus?: boolean;
  /** Further rows below "Add Condition". */
  children?: ComponentChildren;
}

/** The terms of a filter as sections of a list. `SelectedFilterDialog` loads their code before it opens. */
export function FilterEditor({ filter, listElements, autofocus, children }: Props) {
  const { VoxnikFilterTerms, AddFilterTermRow } = loadFilterControls.loaded!;
  return (
    <>
      <VoxnikFilterTerms {...{ filter, listElements, autofocus }} />
      <VoxnikUiListSection class="voxnik-filter-dialog__actions">
        <AddFilterTermRow filter={filter} elements={[filterAllElements(), ...listElements]} />
        {children}
      </VoxnikUiListSection>
    </>
  );
}
