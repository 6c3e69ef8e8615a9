import { expect } from 'vitest';
import type { Device } from './openDevice';

declare global {
  var desktopNotes: string[];
}

/** From the next load on, the page's clock is the story's to move, and its desktop notifications are written down. */
export async function reminderScreen({ page, context, named, press, reload }: Device) {
  await context.clock.install();
  await context.addInitScript(() => {
    globalThis.desktopNotes = [];
    function Notification(title: string) {
      desktopNotes.push(title);
    }
    Object.assign(globalThis, { Notification: Object.assign(Notification, { permission: 'granted' }) });
  });
  await reload();

  return {
    /** In the open reminder dialog, for a device in Berlin. */
    async pickAlarm(instant: number) {
      const written = (options: Intl.DateTimeFormatOptions) =>
        new Date(instant).toLocaleString('en-US', { timeZone: 'Europe/Berlin', ...options });
      const day = named('button', written({ dateStyle: 'full' }));
      await named('button', 'Save').waitFor();
      // The calendar opens on tomorrow's month.
      if (!(await day.count())) await press('Previous month');
      await day.click();
      const parts = written({ timeStyle: 'short' }).split(/[:\s]/);
      for (const [index, part] of parts.entries())
        await named('option', new RegExp(`^0?${part}$`, 'i'), page.getByRole('listbox').nth(index)).click();
    },
    hasToasts: (...texts: string[]) =>
      expect.poll(() => page.locator('.voxnik-ui-toast-content').allInnerTexts()).toEqual(texts),
    hasDesktopNotes: (...titles: string[]) => expect.poll(() => page.evaluate(() => desktopNotes)).toEqual(titles),
    /** A browser without a window never hides a tab, so the page is only told so. */
    setHidden: (hidden: boolean) =>
      page.evaluate(hidden => {
        Object.defineProperties(document, {
          hidden: { value: hidden, configurable: true },
          visibilityState: { value: hidden ? 'hidden' : 'visible', configurable: true },
        });
        document.dispatchEvent(new Event('visibilitychange'));
      }, hidden),
  };
}
