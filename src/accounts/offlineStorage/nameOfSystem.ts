/** The order matters: an iPhone says that it is like a Mac, and Android that it is Linux. */
const systems = [
  ['iOS', /(?:iPhone|iPad|iPod).*? OS (\d+(?:_\d+)*)/],
  ['Android', /Android ?(\d+(?:\.\d+)*)?/],
  ['Chrome OS', /CrOS/],
  ['Windows', /Windows(?: (NT \d+\.\d+))?/],
  ['macOS', /Mac OS X ?(\d+(?:[._]\d+)*)?/],
  ['Linux', /Linux/],
] as const;

/** The operating system, with its version where the browser tells it. */
export function nameOfSystem(userAgent: string): string | undefined {
  const [name, pattern] = systems.find(([, pattern]) => pattern.test(userAgent)) ?? [];
  const version = pattern?.exec(userAgent)?.[1]?.replaceAll('_', '.');
  return version ? `${name} ${version}` : name;
}
