import { unescapeHtml } from '@/shared/text/escapeHtml';
import type { Scope } from '@/shell/Scope';

const productName = 'Voxnik';

/** The tab's title, and the description that search engines read. */
export function createPageTitle() {
  const meta = document.querySelector<HTMLMetaElement>('meta[name=description]');
  const defaultDescription = meta?.content ?? '';
  let currentTitle = productName;
  const covers = new Map<Scope, string>();
  let newNotifications = 0;
  let isConcealed = false;

  function show() {
    if (isConcealed) return void (document.title = productName);
    const title = [...covers.values()].at(-1) ?? currentTitle;
    const names = title && title !== productName ? `${title} | ${productName}` : productName;
    document.title = newNotifications > 0 ? `(${newNotifications}) ${names}` : names;
  }

  /** Without a text, the product's own description returns. */
  function setDescription(text = defaultDescription): void {
    meta?.setAttribute('content', text);
    document.getElementById('voxnik-description')?.replaceChildren(text);
  }
  setDescription();

  return {
    setDescription,

    setTitle(...parts: string[]): void {
      currentTitle = unescapeHtml(parts.join(' | '));
      show();
    },

    /**
     * Shows a dialog's title in place of the screen's until the scope ends. The screen's title may change meanwhile.
     */
    coverTitle(scope: Scope) {
      scope.add(() => covers.delete(scope) && show());
      return {
        setTitle(...parts: string[]): void {
          covers.set(scope, parts.join(' | '));
          show();
        },
      };
    },

    setNewNotificationsCount(count: number): void {
      newNotifications = count;
      show();
    },

    /** From now on the tab names the product alone. */
    conceal(): void {
      isConcealed = true;
      show();
    },
  };
}

export type PageTitle = ReturnType<typeof createPageTitle>;
