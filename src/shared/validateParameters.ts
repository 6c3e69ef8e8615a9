interface TypesByName {
  number: number;
  NaN: number;
  string: string;
  object: Record<string, unknown>;
  array: unknown[];
  function: (...parameters: never[]) => unknown;
  boolean: boolean;
  date: Date;
  undefined: undefined;
  null: null;
  any: unknown;
}

export type TypeName = keyof TypesByName;

export interface ParameterDescription {
  type?: TypeName | readonly TypeName[];
  /** Stands in for an absent value, never for null. */
  default?: unknown;
  /** Runs after the type test; only `false` fails. A type guard narrows the result. */
  customCheck?(value: unknown): unknown;
}

export type ParameterSchema = Readonly<Record<string, ParameterDescription>>;

type Named<D> = D extends { type: infer T }
  ? TypesByName[(T extends readonly (infer N)[] ? N : T) & TypeName]
  : unknown;

type Described<D> = D extends { customCheck: (value: unknown) => value is infer Guarded } ? Guarded : Named<D>;

type Filled<Value, D> = D extends { default: infer Default }
  ? undefined extends Default
    ? Value
    : Exclude<Value, undefined> | (null extends Default ? null : never)
  : Value;

/** What the caller's own types say of a value is more exact than a type name. */
type Known<Given, Key, D> = Key extends keyof Given
  ? unknown extends Given[Key]
    ? Described<D>
    : Given[Key]
  : Described<D>;

/** The record that has passed `Schema`. */
export type Validated<Schema extends ParameterSchema, Given = unknown> = {
  -readonly [Key in keyof Schema]: Filled<Known<NonNullable<Given>, Key, Schema[Key]>, Schema[Key]>;
};

export interface ValidationOptions {
  /** For input from strangers: the result holds only what the schema names, and nothing is logged. */
  dropUnknown?: boolean;
}

export class ValidationError extends Error {
  override readonly name = 'ValidationError';
  readonly problems: readonly string[];

  constructor(problems: readonly string[]) {
    super(`VoxnikSharedUtils.validateParameters: ${problems.join(', ')}`);
    this.problems = problems;
  }
}

const isObject = (value: unknown) => Object(value) === value;

const typeTests: Record<TypeName, (value: unknown) => boolean> = {
  number: Number.isFinite,
  NaN: Number.isNaN,
  string: value => typeof value === 'string',
  object: isObject,
  array: Array.isArray,
  function: value => typeof value === 'function',
  boolean: value => typeof value === 'boolean',
  date: value => value instanceof Date,
  undefined: value => value === undefined,
  null: value => value === null,
  any: () => true,
};

/** Never looks into a record: it may hold secrets, or a `toString` of the sender's choice. */
function textOf(value: unknown, depth = 0): string {
  if (Array.isArray(value) && depth < 5) return value.map(item => textOf(item ?? '', depth + 1)).join(',');
  return isObject(value) ? `[${typeof value}]` : String(value);
}

function shownValue(key: string, value: unknown): string {
  if (value != null && /password|token|secret|api_?key/i.test(key)) return 'Password cleared out by validateParameters';
  if (key === 'req' && isObject(value)) return 'request object (logging prevented by validateParameters)';
  return textOf(value);
}

function typeNamesOf({ type }: ParameterDescription): readonly string[] | undefined {
  return typeof type === 'string' ? [type.toLowerCase()] : type;
}

function typeProblem(key: string, value: unknown, names: readonly string[]): string | undefined {
  for (const name of names) {
    if (!Object.hasOwn(typeTests, name)) return `Unsupported type: ${name}`;
    if (typeTests[name as TypeName](value)) return undefined;
  }
  return `${key} is not of type ${names.join(' or ')}. Got value: ${shownValue(key, value)} of type ${typeof value}`;
}

/**
 * The check at every border. Returns the record with its defaults filled in (a copy, if there were any), or throws
 * one `ValidationError` that lists every problem. Values are never converted, and secrets never shown.
 */
export function validateParameters<const Schema extends ParameterSchema, Given = unknown>(
  paramsToCheck: Given,
  paramDescriptions: Schema,
  { dropUnknown = false }: ValidationOptions = {},
): Validated<Schema, Given> {
  if (!isObject(paramDescriptions)) throw new ValidationError(['paramDescriptions is required']);
  const given = (paramsToCheck ?? {}) as Record<string, unknown>;
  if (!isObject(given)) throw new ValidationError(['parameters must be an object']);

  if (!dropUnknown) {
    for (const key of Object.keys(given)) {
      if (!paramDescriptions[key] && key !== '$$hashKey') console.warn('You passed an unexpected parameter:', key);
    }
  }

  let result = dropUnknown ? {} : given;
  const problems: string[] = [];
  for (const [key, description] of Object.entries(paramDescriptions)) {
    if (!description) {
      problems.push(`Invalid description of parameter. ${key}:${textOf(description)}`);
      continue;
    }
    const names = typeNamesOf(description);
    let value = given[key];
    if (value === undefined) {
      if (!('default' in description) && !names?.includes('undefined')) {
        problems.push(`${key} is required`);
        continue;
      }
      value = description.default;
      if (result === given) result = { ...given };
    }
    // What a stranger left out stays out, so that the result can be merged into a record.
    if (dropUnknown ? value !== undefined : result !== given) result[key] = value;

    const problem = names && typeProblem(key, value, names);
    if (problem) problems.push(problem);
    else if (description.customCheck?.(value) === false) {
      problems.push(`${key} did not pass custom check. Got value: ${shownValue(key, value)}`);
    }
  }

  if (problems.length === 0) return result as Validated<Schema, Given>;
  if (!dropUnknown) {
    const shown = Object.entries(given).map(([key, value]) => [key, shownValue(key, value)]);
    console.error('invalid parameters', Object.fromEntries(shown), 'validation: ', paramDescriptions);
  }
  throw new ValidationError(problems);
}
