const units = ['bytes', 'KB', 'MB', 'GB', 'TB', 'PB'];

/** A file's size in units of 1024, such as "1.5 KB". */
export function readableSize(size: number | undefined): string {
  if (size === undefined || !Number.isFinite(size)) return '';
  const index = units.findLastIndex((_, power) => size >= 1024 ** power);
  return index <= 0 ? `${size} ${units[0]}` : `${(size / 1024 ** index).toFixed(1)} ${units[index]}`;
}
