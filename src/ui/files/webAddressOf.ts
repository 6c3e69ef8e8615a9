/** The http or https address that a person means by this text; "example.org/a" is one, a word or a script is not. */
export function webAddressOf(text: string): string | undefined {
  const typed = text.trim();
  const isBareHost = /^[^\s:/?#@]+\.[^\s:/?#@]+(:\d+)?([/?#]|$)/.test(typed);
  const address = isBareHost ? `https://${typed}` : typed;
  return /^https?:\/\//i.test(address) && URL.canParse(address) ? address : undefined;
}
