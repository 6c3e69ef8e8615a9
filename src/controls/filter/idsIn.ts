export const idsIn = (value: unknown): number[] => (Array.isArray(value) ? value.filter(Number.isInteger) : []);
