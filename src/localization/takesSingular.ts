import { textTables$ } from './textTables';

/** Whether the name beside a number stands in the singular. Languages differ about none: "0 Tasks", but "0 tâche". */
export const takesSingular = (count: number): boolean =>
  count === 1 || (count === 0 && new Intl.PluralRules(textTables$.getValue().language.key).select(0) === 'one');
