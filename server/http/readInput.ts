/*
 * Gives a handler its request input, checking body and query only when the handler asks for them
 * with a schema. Both end in `checked`, which turns validation problems into a refusal; a query
 * passes `typedQuery` first, because its values are texts.
 */
import { type ParameterSchema, type Validated, validateParameters, ValidationError } from '@/shared/validateParameters';
import { Refusal } from '../core/Refusal';

/** What the schema names of a stranger's record, or a refusal that says what is wrong with it. */
export function checked<const Schema extends ParameterSchema, Given = unknown>(
  given: Given,
  schema: Schema,
): Validated<Schema, Given> {
  if (Array.isArray(given)) throw new Refusal('BAD_REQUEST', 'An object was expected, not a list.');
  try {
    return validateParameters(given, schema, { dropUnknown: true });
  } catch (error) {
    if (!(error instanceof ValidationError)) throw error;
    // A single problem of another kind makes the whole a BAD_REQUEST, even if other keys are
    // missing too.
    const isOnlyMissing = error.problems.every(problem => problem.endsWith(' is required'));
    throw new Refusal(isOnlyMissing ? 'MISSING_PARAMETERS' : 'BAD_REQUEST', error.problems.join(', ').slice(0, 500));
  }
}

/**
 * `-1.5` passes, while `1e3`, `+5` and `.5` stay texts.
 */
const isNumeral = (text: unknown) => typeof text === 'string' && /^-?\d+(\.\d+)?$/.test(text);

/** A query holds only texts: each becomes the type that the schema asks for. */
function typedQuery(query: Record<string, unknown>, schema: ParameterSchema): Record<string, unknown> {
  const typed = (value: unknown, types: unknown[]) => {
    if (value === undefined) return value;
    if (value === 'null' && types.includes('null')) return null;
    // Where neither null nor a text is allowed, `null` counts as not sent.
    if (value === 'null' && !types.includes('string')) return undefined;
    // A lone value becomes a list: `7` gives `[7]`, and `['7', 'x']` gives `[7, 'x']`.
    if (types.includes('array')) return [value].flat().map(item => (isNumeral(item) ? Number(item) : item));
    if (types.includes('number') && isNumeral(value)) return Number(value);
    // What fits no type goes on unchanged, for `checked` to judge.
    return types.includes('boolean') && (value === 'true' || value === 'false') ? value === 'true' : value;
  };
  return Object.fromEntries(Object.entries(schema).map(([key, { type }]) => [key, typed(query[key], [type].flat())]));
}

interface Sent {
  params: unknown;
  body: unknown;
  query?: unknown;
}

/** A request as its handler reads it. */
export const inputOf = ({ params, body, query }: Sent) => ({
  params: params as Record<string, string>,
  uncheckedBody: body,
  body: (schema: ParameterSchema) => checked(body, schema),
  query: (schema: ParameterSchema) => checked(typedQuery(query as Record<string, unknown>, schema), schema),
});
