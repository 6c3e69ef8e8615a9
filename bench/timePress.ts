import type { Page } from 'playwright-core';

export const FRAME = 1000 / 60;

declare global {
  var painted: Promise<number>;
}

/**
 * From the moment at which the browser got the key to the end of the first frame that shows another text in the watched
 * element, or another value of its attribute. The watcher asks for a frame only once that text is there: one that it
 * asked for earlier could be drawn just before the answer, which would then have to wait for the next.
 */
export async function timePress(page: Page, key: string, watched: string, attribute?: string): Promise<number> {
  const watch = ([watched, attribute]: [string, string | undefined]) => {
    const shown = () => {
      const element = document.querySelector(watched);
      return attribute ? element?.getAttribute(attribute) : element?.textContent;
    };
    const before = shown();
    let pressedAt = NaN;
    addEventListener('keydown', event => (pressedAt = event.timeStamp), { once: true, capture: true });
    globalThis.painted = new Promise((resolve, reject) => {
      setTimeout(() => reject(new Error(`The key did not change ${watched}.`)), 10_000);
      const observer = new MutationObserver(() => {
        if ([before, undefined].includes(shown())) return;
        observer.disconnect();
        const stop = () => resolve(performance.now() - pressedAt);
        requestAnimationFrame(() => void scheduler.postTask(stop, { priority: 'user-blocking' }));
      });
      observer.observe(document.body, { subtree: true, childList: true, attributes: true, characterData: true });
    });
  };
  await page.evaluate(watch, [watched, attribute] as [string, string | undefined]);
  // About eight keys a second, which fall anywhere within a frame.
  await page.waitForTimeout(50 + Math.random() * FRAME);
  await page.keyboard.press(key, { delay: 60 });
  return page.evaluate(() => painted);
}
