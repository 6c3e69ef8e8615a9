import { unescapeHtml } from '@/shared/text/escapeHtml';

const productName = 'Voxnik';

/** The tab's title, and the description that search engines read. */
export function createPageTitle() {
  const meta = document.querySelector<HTMLMetaElement>('meta[name=description]');
  const defaultDescription = meta?.content ?? '';
  let currentTitle = productName;
  let newNotifications = 0;

  function show() {
    const names = currentTitle && currentTitle !== productName ? `${currentTitle} | ${productName}` : productName;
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

    setNewNotificationsCount(count: number): void {
      newNotifications = count;
      show();
    },
  };
}

export type PageTitle = ReturnType<typeof createPageTitle>;
