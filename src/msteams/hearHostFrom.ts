/**
 * The window around this page, or the one that has opened it, is heard only from these origins. Teams' client library
 * trusts many more sites of its maker, and answers whichever it has heard.
 */
export function hearHostFrom(origins: string[]): void {
  const host = window.parent === window ? (window.opener as Window | null) : window.parent;
  window.addEventListener('message', event => {
    if (event.source === host && !origins.includes(event.origin)) event.stopImmediatePropagation();
  });
}
