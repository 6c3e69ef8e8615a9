import { newUuid } from '@/shared/uuid';
import { isRecord } from '../core/shapes';

const anyUuid = /[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}/gi;

/** A numeric id does not show which kind of record it names, but the key under which it is stored does. */
const kindsByKey = [
  ['field', /elementId|element\w*Ids?$/i],
  ['label', /categories$|categoryIds?$|^(todo|done)Id$/i],
  ['filter', /filterId$/i],
] as const;

/** Lists and views are named by their short ids alone, in addresses. */
type Kind = (typeof kindsByKey)[number][0] | 'list' | 'view';

export interface StoredCounterparts {
  texts: [original: string, copy: string][];
  ids: [original: string, copy: number][];
}

/** Which record of a copy stands for which of the original. */
export class Counterparts {
  readonly #texts: Map<string, string>;
  readonly #ids: Map<string, number>;

  constructor({ texts, ids }: StoredCounterparts = { texts: [], ids: [] }) {
    this.#texts = new Map(texts);
    this.#ids = new Map(ids);
  }

  toStore(): StoredCounterparts {
    return { texts: [...this.#texts], ids: [...this.#ids] };
  }

  /** Settles the uuid of a record's copy, before the copy exists. */
  reserve({ uuid }: { uuid: string }, own: string = newUuid()): void {
    this.#texts.set(uuid, own);
  }

  pair(kind: Kind, original: { id: number; shortId: string }, copy: { id: number; shortId: string }): void {
    this.#ids.set(`${kind} ${original.id}`, copy.id);
    this.#texts.set(original.shortId, copy.shortId);
  }

  has(uuid: string): boolean {
    return this.#texts.has(uuid);
  }

  /** Settings or values in which whatever named an original names its copy. */
  translate<Value>(value: Value, key = ''): Value {
    if (typeof value === 'string')
      return (this.#texts.get(value) ?? value.replaceAll(anyUuid, uuid => this.#texts.get(uuid) ?? uuid)) as Value;
    if (typeof value === 'number') {
      const [kind] = kindsByKey.find(([, pattern]) => pattern.test(key)) ?? [];
      return (this.#ids.get(`${kind} ${value}`) ?? value) as Value;
    }
    if (Array.isArray(value)) return value.map(item => this.translate(item, key)) as Value;
    if (!isRecord(value)) return value;
    const pairs = Object.entries(value).map(([name, inner]) => [this.translate(name), this.translate(inner, name)]);
    return Object.fromEntries(pairs);
  }
}
