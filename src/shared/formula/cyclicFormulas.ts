import { groupBy, memoize, uniq } from 'es-toolkit';
import type { Element } from '../records/element';
import { typeOf } from './FormulaScope';

type Field = Pick<Element, 'uuid' | 'elementcategory' | 'elementData'>;
export type FindField = (uuid: string) => Field | undefined;
type Edges = Map<string, string[]>;

/** A field of the formula's own list, or "REFERENCE:FIELD" for one of the entries that a reference leads to. */
const fieldNames = /(?:[\w-]{36}:)?\w{8}(?:-\w{4}){3}-\w{12}/g;

type Named = [reference: string, fields: string[]][];

/** Texts are long, and each is looked at again whenever another formula changes. */
const namedIn = new WeakMap<Field['elementData'], Named>();

function fieldsNamedIn(formula: Field): Named {
  const known = namedIn.get(formula.elementData);
  if (known) return known;
  const names = uniq(formula.elementData.formulaWithIds?.match(fieldNames) ?? []);
  const byReference = Object.entries(groupBy(names, name => name.slice(0, -37)));
  const named = byReference.map(([reference, some]): Named[0] => [reference, some.map(name => name.slice(-36))]);
  namedIn.set(formula.elementData, named);
  return named;
}

/** What the formulas among these fields read, and what those read in turn, in whichever lists. */
export function readByFormulas(fields: readonly Field[], findField: FindField): Edges {
  const given = new Map(fields.map(field => [field.uuid, field]));
  const find = memoize((uuid: string) => given.get(uuid) ?? findField(uuid));
  // An aggregation over an outline leads to other entries, further down, and so never back.
  const leadsOn = (reference: string) => {
    const field = find(reference);
    return !reference || (field !== undefined && typeOf(field) !== 'Subentries');
  };
  const reads: Edges = new Map();
  const reached = new Set(given.keys());
  for (const uuid of reached) {
    const field = find(uuid);
    const named = field && typeOf(field) === 'Formula' ? fieldsNamedIn(field) : [];
    const read = named.flatMap(([reference, some]) => (leadsOn(reference) ? some : []));
    reads.set(uuid, read);
    for (const each of read) reached.add(each);
  }
  return reads;
}

/** Leaves out whatever leads to nothing that is left, and so to no ring. */
function withoutEnds(fields: readonly string[], next: Edges, previous: Edges): string[] {
  const left = new Set(fields);
  const ways = new Map(fields.map(uuid => [uuid, next.get(uuid)?.filter(each => left.has(each)).length ?? 0]));
  const ends = fields.filter(uuid => !ways.get(uuid));
  for (const end of ends) {
    left.delete(end);
    for (const uuid of previous.get(end) ?? []) {
      ways.set(uuid, ways.get(uuid)! - 1);
      if (ways.get(uuid) === 0) ends.push(uuid);
    }
  }
  return [...left];
}

/**
 * The formulas that depend on their own results, of these fields and of all that they read in whichever lists. One that
 * stands between two rings counts too.
 */
export function cyclicFormulas(fields: readonly Field[], findField: FindField): string[] {
  const reads = readByFormulas(fields, findField);
  const readers: Edges = new Map();
  for (const [uuid, read] of reads)
    for (const each of read) if (!readers.get(each)?.push(uuid)) readers.set(each, [uuid]);
  return withoutEnds(withoutEnds([...reads.keys()], reads, readers), readers, reads);
}
