import { t } from '@/localization/t';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { boundOf, numberBounds } from '@/shared/filters/numberBounds';
import type { Element } from '@/shared/records/element';
import type { Filter, FilterTree } from '@/shared/records/view';
import { ListFilterTerm, type Condition, type TermElement } from './ListFilterTerm';
import { ListFilterTermTreeNode, type Operator } from './ListFilterTermTreeNode';

/** A filter that was never saved has no ids. */
type Description = Pick<Filter, 'listId'> &
  Partial<Pick<Filter, 'id' | 'shortId' | 'uuid' | 'userId' | 'name' | 'description' | 'isPublic'>>;

export type FilterRecord = Description & { filterTree?: FilterTree | null };

/** The conditions by which a list is filtered. `onChange` reports every edit that may change which entries pass. */
export class ListFilter {
  readonly id: number | undefined;
  readonly shortId: string | undefined;
  readonly uuid: string | undefined;
  readonly listId: number;
  readonly userId: number | null | undefined;
  name: string;
  description: string | null;
  isPublic: boolean;
  readonly termTree: ListFilterTermTreeNode;
  readonly #changes = ChangeCallbackMixin();
  readonly onChange = this.#changes.onChange;

  constructor(given: Description, termTree = new ListFilterTermTreeNode()) {
    this.id = given.id;
    this.shortId = given.shortId;
    this.uuid = given.uuid;
    this.listId = given.listId;
    this.userId = given.userId;
    this.name = given.name ?? t('FILTERS.NEW_FILTER');
    this.description = given.description ?? null;
    this.isPublic = given.isPublic ?? true;
    this.termTree = termTree;
  }

  static deserializeFromJSON(record: FilterRecord, listElements: readonly Element[]): ListFilter {
    return new ListFilter(record, ListFilterTermTreeNode.deserializeFromJSON(record.filterTree ?? {}, listElements));
  }

  /** True for a filter that is not saved and exists only in this window. */
  get isStatic(): boolean {
    return this.id === undefined;
  }

  /** The record to save: it holds the inactive terms too. */
  serializeToJSON(): FilterRecord {
    const { id, shortId, uuid, listId, userId, name, description, isPublic } = this;
    const identity = this.isStatic ? {} : { id, shortId, uuid };
    return { ...identity, listId, userId, name, description, isPublic, filterTree: this.termTree.serializeToJSON() };
  }

  /** The conditions for a query. Inactive terms are left out. */
  buildFilterCriteria(): FilterTree {
    return this.termTree.serializeToJSON(term => (term.active ? term.buildCriterion() : null));
  }

  /** The new term has no value and changes nothing yet, so `onChange` does not report it. */
  addTerm(element: TermElement): ListFilterTerm {
    const term = new ListFilterTerm(element);
    this.termTree.terms$.setValue([...this.termTree.terms$.getValue(), term]);
    return term;
  }

  changeTerm(term: ListFilterTerm, changes: Partial<Condition>): void {
    const wasActive = term.active;
    const before = term.condition$.getValue();
    const after = { ...before, ...changes };
    // Each comparison keeps its number under another key. The number moves along, since otherwise the filter would show
    // another condition than it applies.
    if (after.modus !== before.modus && !changes.values && term.elementcategory.filterKeys.includes('numberFrom'))
      after.values = numberBounds(after.modus, boundOf(before.modus, before.values));
    term.condition$.setValue(after);
    if (wasActive || term.active) this.filterCriteriaChanged();
  }

  /** The terms on a field from all nodes, those of the top node first. */
  findTerms({ id }: { id: number }): ListFilterTerm[] {
    return this.termTree.getAllTerms().filter(term => term.element.id === id);
  }

  removeTerm(term: ListFilterTerm): void {
    this.removeTerms([term]);
  }

  removeTerms(terms: readonly ListFilterTerm[]): void {
    if (terms.length > 0) this.termTree.removeTerms(terms);
    if (terms.some(term => term.active)) this.filterCriteriaChanged();
  }

  /** Drops the terms whose field was deleted or converted. */
  keepTermsOn(listElements: readonly Element[]): void {
    this.removeTerms(this.termTree.getAllTerms().filter(term => !term.elementIn(listElements)));
  }

  setOperator(operator: Operator): void {
    this.termTree.operator$.setValue(operator);
    this.filterCriteriaChanged();
  }

  get termCount(): number {
    return this.termTree.getAllTerms().length;
  }

  getActiveTerms(): ListFilterTerm[] {
    return this.termTree.getAllTerms().filter(term => term.active);
  }

  /** If this is above 0, the list is shown as filtered. */
  getTotal(): number {
    return this.getActiveTerms().length;
  }

  filterCriteriaChanged(): void {
    this.#changes.triggerChange();
  }
}
