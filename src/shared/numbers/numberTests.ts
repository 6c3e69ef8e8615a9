/** Zero counts. */
export const isPositiveInteger = (value: unknown): value is number => Number.isInteger(value) && (value as number) >= 0;

export const stringContainsOnlyNumbers = (value: unknown): boolean => /^\d+$/.test(String(value));
