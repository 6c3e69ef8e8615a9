import { mapKeys } from 'es-toolkit';
import { isRecord } from '../../core/shapes';
import { readFilter } from './readFilter';
import { ScimRefusal } from './ScimRefusal';

type Values = Record<string, unknown>;

interface Operation {
  op: 'add' | 'replace' | 'remove';
  path?: string;
  value?: unknown;
}

/** Each walks the whole of a group's members. */
const mostOperations = 1000;
/** `name`, `name.part`, `name[filter]` or `name[filter].part`, perhaps after the schema's urn. */
const pathShape = /^(?:urn:[^[]*:)?([\w$-]+)(?:\[(.*)\])?(?:\.([\w$-]+))?$/is;

const keyIn = (values: Values, name: string) =>
  Object.keys(values).find(key => key.toLowerCase() === name.toLowerCase());

function merged(values: unknown, changes: unknown): unknown {
  if (!isRecord(values) || !isRecord(changes)) return changes;
  const keys = new Map(Object.keys(values).map(key => [key.toLowerCase(), key]));
  return { ...values, ...mapKeys(changes, (_, name) => keys.get(name.toLowerCase()) ?? name) };
}

const idOf = (item: unknown) => (isRecord(item) ? item.value : item);

function changedList(items: unknown[], { op, path, value }: Operation, filter?: string, part?: string): unknown[] {
  const change = part ? { [part]: op === 'remove' ? null : value } : value;
  if (filter === undefined && part === undefined) {
    const given = value == null ? [] : [value].flat();
    if (op === 'replace') return given;
    if (op === 'add') return [...items, ...given];
    const removed = new Set(given.map(idOf));
    return removed.size ? items.filter(item => !removed.has(idOf(item))) : [];
  }
  const isMeant = filter === undefined ? () => true : readFilter(filter);
  const meant = new Set(items.filter(isMeant));
  // Only "replace" is refused: providers also add values that we do not keep, such as a private address, along with
  // changes that must get through.
  if (!meant.size && op === 'replace') throw new ScimRefusal('noTarget', `Nothing fits the path "${path}".`);
  if (op === 'remove' && !part) return items.filter(item => !meant.has(item));
  return items.map(item => (meant.has(item) ? merged(item, change) : item));
}

function applied(values: Values, operation: Operation): Values {
  const { op, path, value } = operation;
  if (path === undefined) {
    if (op === 'remove' || !isRecord(value)) throw new ScimRefusal('noTarget', 'An operation needs a path or values.');
    return Object.entries(value).reduce((all, [name, each]) => applied(all, { op, path: name, value: each }), values);
  }
  const [, name, filter, part] = pathShape.exec(path) ?? [];
  if (!name) throw new ScimRefusal('invalidPath', `"${path}" is no path.`);
  const key = keyIn(values, name);
  if (!key) return values;
  const current = values[key];
  if (Array.isArray(current)) return { ...values, [key]: changedList(current, operation, filter, part) };
  const given = op === 'remove' ? null : value;
  return { ...values, [key]: merged(current, part ? { [part]: given } : given) };
}

/**
 * The values as they are after a PATCH (RFC 7644, section 3.5.2). They name all attributes that we keep: providers send
 * many more, and those are passed over.
 */
export function patched(values: Values, request: unknown): Values {
  const operations = isRecord(request) && request[keyIn(request, 'Operations') ?? ''];
  if (!Array.isArray(operations) || operations.length > mostOperations)
    throw new ScimRefusal('invalidSyntax', `A change has 1 to ${mostOperations} operations.`);
  return operations.reduce<Values>((all, operation) => {
    const { op, path, value } = isRecord(operation) ? operation : {};
    const name = String(op).toLowerCase();
    if (!['add', 'replace', 'remove'].includes(name) || !['string', 'undefined'].includes(typeof path))
      throw new ScimRefusal('invalidSyntax', 'An operation is to add, replace or remove at a path.');
    return applied(all, { op: name, path, value } as Operation);
  }, values);
}

/** The values as they are after a POST or a PUT. What it does not name stays. */
export function withGiven(values: Values, given: unknown): Values {
  if (!isRecord(given)) throw new ScimRefusal('invalidSyntax', 'This needs a record of attributes.');
  return applied(values, { op: 'replace', value: given });
}
