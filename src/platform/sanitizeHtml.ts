import createPurifier, { type DOMPurify } from 'dompurify';
import { safeHref } from '@/shared/safeHref';
import { screenPathOf } from './url/ownAddresses';

let purifier: DOMPurify | undefined;

function makePurifier() {
  const made = createPurifier(window);
  made.setConfig({
    USE_PROFILES: { html: true },
    // Forms could ask for a password; style sheets, ids, popovers, roles and unasked sound reach beyond the text.
    FORBID_TAGS: ['style', 'form', 'button', 'select', 'textarea', 'dialog'],
    FORBID_ATTR: ['id', 'name', 'for', 'popover', 'popovertarget', 'tabindex', 'srcset', 'role', 'autoplay'],
    ADD_ATTR: ['voxnik-inline'],
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
  });
  made.addHook('afterSanitizeAttributes', element => {
    keepLookInside(element as HTMLElement);
    if (element instanceof HTMLInputElement) Object.assign(element, { type: 'checkbox', disabled: true });
    if (!element.hasAttribute('href')) return;
    const href = safeHref(element.getAttribute('href'));
    if (!href) return element.removeAttribute('href');
    element.setAttribute('href', href);
    element.setAttribute('rel', 'noopener');
    if (!screenPathOf(href)) element.setAttribute('target', '_blank');
  });
  return made;
}

/** A text may style its letters. It may not borrow the app's classes or position itself, and so pose as a dialog. */
function keepLookInside(element: HTMLElement) {
  const classes = [...element.classList].filter(name => name.startsWith('language-'));
  if (classes.length > 0) element.className = classes.join(' ');
  else element.removeAttribute('class');

  for (const property of Array.from(element.style))
    if (!/^(color|background-color|font-|text-align|text-decoration|vertical-align|list-style-type)/.test(property))
      element.style.removeProperty(property);
}

/** Rich text from people, made fit for insertion as markup. Heavy: keep it out of the first page. */
export function sanitizeHtml(html: string): string {
  return (purifier ??= makePurifier()).sanitize(html);
}
