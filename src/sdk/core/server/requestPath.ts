type Values = Readonly<Record<string, unknown>>;

/** Fills the placeholders of a path. Values may come from links, so none of them can lead to another path. */
export function buildUrl(pattern: string, values: Values = {}): string {
  return pattern.replace(/(?<=\/):([^/]+)/g, (_, name: string) => {
    const value = String(values[name] ?? '');
    if (/^\.{0,2}$/.test(value)) throw new Error(`The path ${pattern} has no usable value for ${name}.`);
    return encodeURIComponent(value);
  });
}

function asText(value: unknown): string {
  if (value instanceof Date) return value.toISOString();
  return typeof value === 'object' ? JSON.stringify(value) : String(value);
}

/** With its "?", or empty. Absent values are left out; a list gives one pair for each of its elements. */
export function stringifyQueryParams(query: Values = {}): string {
  const pairs = Object.entries(query).flatMap(([name, value]) =>
    value === undefined
      ? []
      : [value].flat().map(item => `${encodeURIComponent(name)}=${encodeURIComponent(asText(item))}`),
  );
  return pairs.length ? `?${pairs.join('&')}` : '';
}
