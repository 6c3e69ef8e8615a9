import type { ParameterDescription, TypeName } from '@/shared/validateParameters';

type Typed = ParameterDescription & { type: readonly TypeName[] };

const ofType = (...type: TypeName[]): Typed => ({ type });

export const text = ofType('string');
export const number = ofType('number');
export const flag = ofType('boolean');
export const list = ofType('array');
export const record = ofType('object');
export const allId = ofType('string', 'number');
export const time: Typed = {
  ...ofType('date', 'string'),
  customCheck: value => value === undefined || !Number.isNaN(new Date(value as string).getTime()),
};

export const optional = (given: Typed): Typed => ({ ...given, type: [...given.type, 'undefined'] });
export const nullable = (given: Typed): Typed => ({ ...given, type: [...given.type, 'null'] });
export const orElse = (given: Typed, fallback: unknown): Typed => ({ ...given, default: fallback });
export const orNull = (given: Typed) => orElse(nullable(given), null);
export const oneOf = (...values: unknown[]): ParameterDescription => ({ customCheck: value => values.includes(value) });
