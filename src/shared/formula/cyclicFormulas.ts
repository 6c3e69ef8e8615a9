import type { Element } from '../records/element';
import { typeOf } from './FormulaScope';

type Field = Pick<Element, 'uuid' | 'elementcategory' | 'elementData'>;
type FindField = (uuid: string) => Field | undefined;
type Edges = Map<string, string[]>;

const fieldNames = /(?:([\w-]{36}):)?(\w{8}(?:-\w{4}){3}-\w{12})/g;

function fieldsReadBy(formula: Field | undefined, findField: FindField): string[] {
  if (!formula || typeOf(formula) !== 'Formula') return [];
  return [...(formula.elementData.formulaWithIds ?? '').matchAll(fieldNames)].flatMap(([, reference, field]) => {
    const referencing = reference && findField(reference);
    // An aggregation over an outline leads to other entries, further down, and so never back.
    return referencing && typeOf(referencing) === 'Subentries' ? [] : field!;
  });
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
  const given = new Map(fields.map(field => [field.uuid, field]));
  const find = (uuid: string) => given.get(uuid) ?? findField(uuid);
  const reads: Edges = new Map();
  const readers: Edges = new Map();
  const reached = new Set(given.keys());
  for (const uuid of reached) {
    reads.set(uuid, fieldsReadBy(find(uuid), find));
    for (const read of reads.get(uuid)!) {
      reached.add(read);
      if (!readers.get(read)?.push(uuid)) readers.set(read, [uuid]);
    }
  }
  return withoutEnds(withoutEnds([...reached], reads, readers), readers, reads);
}
