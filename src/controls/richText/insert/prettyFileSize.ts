const units = ['bytes', 'kb', 'MB', 'GB', 'TB', 'PB'];

export function prettyFileSize(size: number): string {
  const power = Math.max(
    0,
    units.findLastIndex((_, index) => size >= 1024 ** index),
  );
  return `${(size / 1024 ** power).toFixed(2)} ${units[power]}`;
}
