const DEFAULT_LENGTH = 50;

/** Cuts a longer text to `maxLength`, its three dots included. */
export function shorten(text: string | null | undefined, maxLength?: number): string {
  const limit = maxLength || DEFAULT_LENGTH;
  if (!text || text.length <= limit) return text ?? '';
  return `${text.slice(0, Math.max(limit - 3, 0))}...`;
}
