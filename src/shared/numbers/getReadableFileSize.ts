export function getReadableFileSize(sizeInBytes: number): string {
  const megabytes = sizeInBytes / 1024 / 1024;
  const [size, unit] = megabytes >= 1024 ? [megabytes / 1024, 'GB'] : [megabytes, 'MB'];
  return `${Math.round(size * 100) / 100} ${unit}`;
}
