import type { EntryTable } from '@/shared/entries/EntryTable';
import { formulaEvaluator } from '@/shared/formula/formulaEvaluator';
import { typeOf } from '@/shared/formula/FormulaScope';
import type { ParsedFormula } from '@/shared/formula/parseFormula';
import type { Element } from '@/shared/records/element';
import { valueKey, type EntryValues } from '@/shared/records/entry';

/** The formulas that read only fields of their own entry, also by way of others. */
function ownFormulasOf(listElements: readonly Element[]): Element[] {
  const formulas = listElements.filter(element => typeOf(element) === 'Formula' && !element.deprecated_at);
  const textOf = ({ elementData }: Element) => elementData.formulaWithIds;
  // Only the name of a field in other entries has a colon. Whoever may not know those fields gets no text.
  const others = new Set(formulas.filter(formula => textOf(formula)?.includes(':') !== false));
  for (const { uuid } of others) for (const each of formulas) if (textOf(each)?.includes(uuid)) others.add(each);
  return formulas.filter(formula => !others.has(formula));
}

/**
 * A list's entries, of which each computes such formulas when it is written, so that they are right without a
 * connection. All other formulas keep their value until the server's answer comes.
 */
export function withOwnFormulas(entries: EntryTable, listElements: readonly Element[]): EntryTable {
  const formulas = ownFormulasOf(listElements);
  if (!formulas.length) return entries;
  const parsed = new Map<string, ParsedFormula>();
  const scope = { listElements, accessibleLists: [] };
  return {
    get: uuid => entries.get(uuid),
    values: () => entries.values(),
    sortOrderBounds: () => entries.sortOrderBounds!(),
    set(entry) {
      const compute = formulaEvaluator(
        listElements,
        () => scope,
        () => undefined,
        parsed,
      );
      const results: EntryValues = {};
      for (const formula of formulas) {
        const { value, valueErrorMessage } = compute(entry, formula);
        results[valueKey(formula, 'value')] = value;
        results[valueKey(formula, 'valueErrorMessage')] = valueErrorMessage;
      }
      entries.set({ ...entry, ...results });
    },
  };
}
