/**
 * Messages from the window around this page, or from the one that has opened it, are only accepted from these origins.
 * Teams' client library also trusts many other sites of its maker, and would answer them.
 */
export function hearHostFrom(origins: string[]): void {
  const host = window.parent === window ? (window.opener as Window | null) : window.parent;
  window.addEventListener('message', event => {
    if (event.source === host && !origins.includes(event.origin)) event.stopImmediatePropagation();
  });
}
