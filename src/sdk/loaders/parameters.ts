import type { ParameterSchema } from '@/shared/validateParameters';

const isWhole = (value: unknown) => Number.isInteger(value) && (value as number) >= 0;

export const count = (fallback: number) => ({ type: 'number', default: fallback, customCheck: isWhole }) as const;
export const flag = (fallback: boolean) => ({ type: 'boolean', default: fallback }) as const;
export const recordOrNull = { type: ['object', 'null'], default: null } as const;

/** How many uuids an address holds at the most: servers and proxies cut it off at some length. */
export const uuidsPerAddress = 50;

export const entryQuestion = {
  filter: recordOrNull,
  allowDeprecated: flag(false),
  onlyDeprecated: flag(false),
  excludeListEntryUUIDs: { type: ['array', 'undefined'] },
  loadFromCache: flag(false),
} as const satisfies ParameterSchema;
