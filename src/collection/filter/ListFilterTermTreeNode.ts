import { isRecord } from '@/shared/filters/getAllFilterTerms';
import type { Element } from '@/shared/records/element';
import type { FilterTerm, FilterTree } from '@/shared/records/view';
import { ObservableValue } from '@/shell/ObservableValue';
import { ListFilterTerm } from './ListFilterTerm';

export type Operator = keyof FilterTree;

const operatorOf = (tree: FilterTree) => (['AND', 'OR'] as const).find(operator => isRecord(tree[operator]));

/** A node of a filter. Its terms and the result of its child node are joined by one operator. */
export class ListFilterTermTreeNode {
  readonly operator$: ObservableValue<Operator>;
  readonly terms$: ObservableValue<readonly ListFilterTerm[]>;
  readonly child: ListFilterTermTreeNode | null;

  constructor(operator: Operator = 'AND', terms: ListFilterTerm[] = [], child: ListFilterTermTreeNode | null = null) {
    this.operator$ = new ObservableValue(operator);
    this.terms$ = new ObservableValue<readonly ListFilterTerm[]>(terms);
    this.child = child;
  }

  /** Terms on fields that the list lacks are dropped. */
  static deserializeFromJSON(tree: FilterTree, listElements: readonly Element[]): ListFilterTermTreeNode {
    const operator = operatorOf(tree);
    const body = (operator && tree[operator]) ?? {};
    return new ListFilterTermTreeNode(
      operator,
      (body.TERMS ?? []).filter(isRecord).flatMap(term => ListFilterTerm.deserializeFromJSON(term, listElements) ?? []),
      operatorOf(body) ? ListFilterTermTreeNode.deserializeFromJSON(body, listElements) : null,
    );
  }

  /** Writes this node and all below it. A node stays even if `write` leaves out all of its terms. */
  serializeToJSON(write: (term: ListFilterTerm) => FilterTerm | null = term => term.serializeToJSON()): FilterTree {
    const TERMS = this.terms$.getValue().flatMap(term => write(term) ?? []);
    return { [this.operator$.getValue()]: { ...this.child?.serializeToJSON(write), TERMS } };
  }

  /** From this node and all below it. */
  removeTerms(terms: readonly ListFilterTerm[]): void {
    this.terms$.setValue(this.terms$.getValue().filter(term => !terms.includes(term)));
    this.child?.removeTerms(terms);
  }

  /** The terms of this node, followed by those below it. */
  getAllTerms(): ListFilterTerm[] {
    return [...this.terms$.getValue(), ...(this.child?.getAllTerms() ?? [])];
  }
}
