import { Fragment } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import type { ListFilter } from '@/collection/filter/ListFilter';
import type { ListFilterTerm, TermElement } from '@/collection/filter/ListFilterTerm';
import type { Operator } from '@/collection/filter/ListFilterTermTreeNode';
import { t } from '@/localization/t';
import { filterOperators, filterTermModi } from '@/shared/constants/filters';
import type { Element } from '@/shared/records/element';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiTabs } from '@/ui/controls/VoxnikUiTabs';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { facesOf } from '../fieldTypes';
import { AddFilterTermDialog } from './AddFilterTermDialog';
import { focusAfterRemoval } from './focusAfterRemoval';
import { modusOption, SelectFilterModusDialog } from './SelectFilterModusDialog';
import './VoxnikFilterTerms.css';

interface TermProps {
  filter: ListFilter;
  term: ListFilterTerm;
  element: TermElement;
}

function Heading({ filter, term, element }: TermProps) {
  const { modus, negated } = term.condition$.getValue();
  const name = <span class="voxnik-one-line-ellipsis">{element.name}</span>;
  if (!modus || term.MODI.length === 0) return name;
  return (
    <DialogToggle
      mode="dropdown"
      preferredDropdownPositionX="right"
      open={() => SelectFilterModusDialog({ filterTerm: term })}
      onResult={chosen => chosen && filter.changeTerm(term, { modus: chosen.modus, negated: chosen.negated })}
    >
      {toggle => (
        <button {...toggle} type="button" class="voxnik-filter-term__heading">
          {name}{' '}
          <span class="voxnik-filter-term__modus">
            {modusOption(modus, negated).name}
            <Icon name="vx vx-arrow-open" />
          </span>
        </button>
      )}
    </DialogToggle>
  );
}

function Term({
  filter,
  term,
  element,
  autofocus,
  waitsForEdit,
}: TermProps & { autofocus: boolean; waitsForEdit?: boolean }) {
  const { modus, values } = term.condition$.getValue();
  const { Filter: Control, filterDefaults } = facesOf(element);
  useLayoutEffect(() => {
    if (filterDefaults && !term.active && !waitsForEdit)
      filter.changeTerm(term, { values: { ...filterDefaults, ...values } });
  }, []);
  function remove(event: MouseEvent) {
    focusAfterRemoval(event, '.voxnik-filter-term');
    filter.removeTerm(term);
  }
  return (
    <VoxnikUiListSection
      class="voxnik-filter-term"
      role="group"
      aria-label={element.name}
      header={<Heading {...{ filter, term, element }} />}
      headerRight={
        filter.termCount > 1 && (
          <Button
            size="small"
            icon="vx vx-close"
            class="voxnik-filter-term__remove"
            label={t('FILTERS.REMOVE_TERM')}
            onClick={remove}
          />
        )
      }
    >
      {Control && modus !== filterTermModi.EMPTY && (
        <Control
          {...{ element, modus, values, autofocus }}
          listId={filter.listId}
          onChange={values => filter.changeTerm(term, { values })}
        />
      )}
    </VoxnikUiListSection>
  );
}

interface Props {
  filter: ListFilter;
  /** The current fields of the list, since names and labels may have changed after a term was made. */
  listElements: readonly Element[];
  /** Terms are only shown until the person edits them: none gets default values, and none takes the focus. */
  waitsForEdit?: boolean;
  /** Whether terms that existed before take the focus. New ones always do. */
  autofocus?: boolean;
}

/**
 * Sections of a list in which the terms of a filter's top node and their operator are edited. The filter is changed at
 * once, but not saved.
 */
export function VoxnikFilterTerms({ filter, listElements, waitsForEdit, autofocus = false }: Props) {
  const terms = filter.termTree.terms$.getValue();
  const [firstTerms] = useState(terms);
  return terms.map((term, index) => (
    <Fragment key={term.id}>
      <Term
        {...{ filter, term, waitsForEdit }}
        element={term.elementIn(listElements) ?? term.element}
        autofocus={!waitsForEdit && (autofocus || !firstTerms.includes(term))}
      />
      {index === 0 && terms.length > 1 && (
        <VoxnikUiTabs<Operator>
          class="voxnik-filter-operator"
          tabs={['AND', 'OR']}
          getTitle={operator => t(filterOperators[operator].translateId)}
          value={filter.termTree.operator$.getValue()}
          onChange={operator => filter.setOperator(operator)}
        />
      )}
    </Fragment>
  ));
}

/** The row that adds a term to the filter, after asking for its field. */
export function AddFilterTermRow({ filter, elements }: { filter: ListFilter; elements: readonly TermElement[] }) {
  return (
    <DialogToggle
      mode="dropdown"
      preferredDropdownPositionX="right"
      open={() => AddFilterTermDialog({ elements })}
      onResult={element => element && filter.addTerm(element)}
    >
      {toggle => (
        <VoxnikUiListRow {...toggle} kind="action" icon="vx vx-add" title={t('FILTERS.ADD_TERM.ADD_BUTTON')} />
      )}
    </DialogToggle>
  );
}
