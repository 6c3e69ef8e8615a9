import { getStaticPath } from '@/shell/dom/getStaticPath';

interface Note {
  title: string;
  /** A note replaces the one on show with the same tag, also one from another window. */
  tag: string | number;
  onClick?(event: Event): void;
}

/** Some browsers ask only during a click or a key press. A browser that has been answered does not ask again. */
export async function mayShowDesktopNotifications(): Promise<boolean> {
  if (typeof Notification === 'undefined') return false;
  const { permission } = Notification;
  return (permission === 'default' ? await Notification.requestPermission() : permission) === 'granted';
}

/** A note of the operating system. Where that is refused or not supported, nothing happens. */
export async function showDesktopNotification({ title, tag, onClick }: Note): Promise<void> {
  try {
    if (!(await mayShowDesktopNotifications())) return;
    const note = new Notification(title, { tag: String(tag), icon: getStaticPath('/icon.png'), lang: 'en' });
    note.onclick = event => {
      parent.focus();
      focus();
      note.close();
      onClick?.(event);
    };
  } catch {
    // Android's browser grants the permission, and then refuses the constructor.
  }
}
