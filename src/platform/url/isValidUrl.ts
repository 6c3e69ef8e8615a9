/** A web address with a dotted host, behind "https://" or no scheme at all. */
export function isValidUrl(text: string): boolean {
  const address = text.replace(/^https:\/\//, '');
  return /^[\w.~:/?#[\]@!$&'()*+,;=-]+$/.test(address) && /^[\w.-]+\.[\w.-]./.test(address);
}
