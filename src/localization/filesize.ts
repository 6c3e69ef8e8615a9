const units = ['B', 'kB', 'MB', 'GB', 'TB', 'PB', 'EB', 'ZB', 'YB'];

/** A size in units of 1000. */
export function filesize(size: number | string | null | undefined, precision = 1): string {
  const bytes = Number.parseFloat(String(size));
  if (!Number.isFinite(bytes)) return '-';
  if (bytes < 1) return '0 B';
  const index = units.findLastIndex((_, index) => bytes >= 1000 ** index);
  return `${(bytes / 1000 ** index).toFixed(precision)} ${units[index]}`;
}
