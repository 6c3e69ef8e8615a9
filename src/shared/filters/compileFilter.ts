import type { Entry } from '../records/entry';
import type { FilterTerm, FilterTree } from '../records/view';
import { checkFilterSize } from './checkFilterSize';
import { compileTerm, type EntryTest, type FilterScope, type Report } from './compileTerm';
import { isFilterEmpty, isRecord } from './getAllFilterTerms';

const deepestGroup = 32;

/**
 * A filter as one test, for reading: what cannot be read (a deleted field, an unknown key) is left out. The test holds
 * the fields, tags and periods of this moment; compile again when one of them changes, the day included.
 */
export function compileFilter(filter: FilterTree | null | undefined, scope: FilterScope): EntryTest {
  return compileTree(filter, scope, () => {}) ?? (() => true);
}

/** All that `compileFilter` would pass over. A filter that decides what is changed or deleted must have none of it. */
export function findFilterProblems(filter: unknown, scope: FilterScope): string[] {
  const problems: string[] = [];
  compileTree(filter, scope, problem => problems.push(problem));
  return problems;
}

/** The matching entries in their order; the given array itself when the filter has no term. */
export function filterListEntries<T extends Entry>(
  params: FilterScope & { listEntries: T[]; filter: FilterTree | null | undefined },
): T[] {
  const { listEntries, filter, ...scope } = params;
  return isFilterEmpty(filter) ? listEntries : listEntries.filter(compileFilter(filter, scope));
}

function compileTree(filter: unknown, scope: FilterScope, report: Report): EntryTest | null {
  let termCount = 0;

  /** For each key of a group, the tests under it. Null stands for one that cannot be read. */
  function compileParts(group: unknown, depth: number): (EntryTest | null)[][] {
    const unreadable = (problem: string) => (report(problem), [null]);
    if (!isRecord(group) || depth > deepestGroup) return [unreadable('A group cannot be read.')];
    return Object.entries(group).flatMap(([key, value]) => {
      if (key === 'AND' || key === 'OR') return [[join(key, compileParts(value, depth + 1).flat())]];
      if (key === 'TERMS')
        return [
          [value].flat().flatMap(term => (isRecord(term) ? [termTest(term)] : unreadable('A term cannot be read.'))),
        ];
      report(`Unexpected key: ${key}`);
      return [];
    });
  }

  function termTest(term: FilterTerm): EntryTest | null {
    const test = compileTerm(term, scope, report);
    if (test) termCount++;
    return test && term.negated ? entry => !test(entry) : test;
  }

  if (filter == null) return null;
  checkFilterSize(filter);
  const keys = compileParts(filter, 0);
  if (keys.length > 1 && termCount > 0) report('A filter has one group at its top.');
  return termCount === 0 ? null : join('OR', keys.at(-1) ?? []);
}

/** A group without parts is true under AND and false under OR; one of which nothing can be read does not count. */
function join(operator: 'AND' | 'OR', parts: (EntryTest | null)[]): EntryTest | null {
  const tests = parts.filter(test => test !== null);
  if (parts.length > 0 && tests.length < 2) return tests[0] ?? null;
  const decisive = operator === 'OR';
  return entry => {
    for (const test of tests) if (test(entry) === decisive) return decisive;
    return !decisive;
  };
}
