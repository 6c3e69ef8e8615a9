import { textLimits } from '@/shared/text/textLimits';
import type { ParameterDescription, TypeName } from '@/shared/validateParameters';
import { isUuid } from './table';

/** Descriptions of values that recur in bodies and queries. */

export const text = (maxLength = textLimits.text) =>
  ({ type: 'string', customCheck: (value: string) => value.length <= maxLength }) as const;

export const filledText = (maxLength = textLimits.name) =>
  ({ type: 'string', customCheck: (value: string) => value.trim() !== '' && value.length <= maxLength }) as const;

/** Any value, or none. */
export const anything = { type: ['any', 'null', 'undefined'] } as const;

export const flag = { type: 'boolean' } as const;
export const integer = { type: 'number', customCheck: Number.isSafeInteger } as const;
export const count = { type: 'number', customCheck: (n: number) => Number.isSafeInteger(n) && n >= 0 } as const;
export const allId = { type: ['number', 'string'] } as const;
export const uuid = { type: 'string', customCheck: isUuid } as const;
export const time = { type: 'string', customCheck: (value: string) => !Number.isNaN(Date.parse(value)) } as const;

export const color = { type: 'string', customCheck: (value: string) => /^#[\da-f]{3,8}$/i.test(value) } as const;

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const record = { type: 'object', customCheck: isRecord } as const;

export const oneOf = (values: readonly unknown[]) =>
  ({ type: ['number', 'string'], customCheck: (value: unknown) => values.includes(value) }) as const;

export const listOf = (isItem: (item: unknown) => boolean) =>
  ({ type: 'array', customCheck: (items: unknown[]) => items.every(isItem) }) as const;

export const integers = listOf(Number.isSafeInteger);
export const texts = listOf(item => typeof item === 'string');

type Typed = ParameterDescription & { type: TypeName | readonly TypeName[] };
type NamesOf<Shape extends Typed> = Shape['type'] extends readonly (infer Name)[] ? Name : Shape['type'];

const orElse = <Shape extends Typed, Extra extends TypeName>(shape: Shape, ...extra: Extra[]) => ({
  type: [shape.type, extra].flat() as unknown[] as readonly (NamesOf<Shape> | Extra)[],
  customCheck: (value: unknown) => value == null || shape.customCheck?.(value),
});

/** May be absent. */
export const optional = <Shape extends Typed>(shape: Shape) => orElse(shape, 'undefined');

/** May be absent or null. */
export const nullable = <Shape extends Typed>(shape: Shape) => orElse(shape, 'undefined', 'null');

/** What an edit of the settings under `key` began from. */
export const mergeBaseOf = (key: string) =>
  optional({
    type: 'object',
    customCheck: (base: unknown) => isRecord(base) && (base[key] === undefined || isRecord(base[key])),
  });
