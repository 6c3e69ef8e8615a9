const numbersOf = (path: string) => path.split('.').map(Number);

/** "0001.0012" reads "1.12.". */
export const formatSubentryPath = (path: string | null | undefined): string => `${numbersOf(path ?? '').join('.')}.`;

/** The first segment stands for the root: "0.001.002" reads "1.2". */
export function getDisplayStringForHierarchyValue(value: string | null | undefined): string {
  if (value == null) return '-';
  return numbersOf(value).slice(1).join('.') || 'Root';
}
