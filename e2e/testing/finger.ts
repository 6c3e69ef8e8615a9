import type { Locator, Page } from 'playwright-core';

interface Point {
  x: number;
  y: number;
}

const STEPS = 10;

/** Gestures as the browser gets them from a touch screen, so that its own scrolling and clicking take part. */
export async function fingerOn(page: Page) {
  const screen = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
    screen.send('Input.dispatchTouchEvent', { type, touchPoints });
  const isAtRest = () =>
    page.waitForFunction(() => document.getAnimations().every(each => each.playState !== 'running'));

  async function pointIn(target: Locator, down = 0.5): Promise<Point> {
    await target.tap({ trial: true });
    await isAtRest();
    const { x, y, width, height } = (await target.boundingBox())!;
    return { x: x + width / 2, y: y + height * down };
  }

  async function slide(from: Point, to: Point) {
    for (let step = 1; step <= STEPS; step++) {
      const share = step / STEPS;
      await touch('touchMove', { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share });
      await page.evaluate(() => new Promise(requestAnimationFrame));
    }
  }

  async function slideAndLift(from: Point, to: Point) {
    await slide(from, to);
    await touch('touchEnd');
    await isAtRest();
  }

  return {
    /** Not while anything slides: on a busy machine, what is drawn can be ahead of where the page says it is. */
    async tap(target: Locator) {
      await target.waitFor();
      await isAtRest();
      await target.tap();
    },

    /** Until the menu has closed again, a tap on another row would do no more than close it. */
    async tapInSwipeMenu(button: Locator) {
      await this.tap(button);
      await page.locator('.voxnik-ui-swipe-menu-container').waitFor({ state: 'detached' });
    },

    async swipeLeft(row: Locator) {
      const { x, y } = await pointIn(row);
      await touch('touchStart', { x: x + 90, y });
      await slideAndLift({ x: x + 90, y }, { x: x - 90, y });
    },

    /** The finger rests before it is lifted, so that its speed does not count. */
    async swipeUp(area: Locator, by: number) {
      const { x, y } = await pointIn(area);
      await touch('touchStart', { x, y });
      await slide({ x, y }, { x, y: y - by });
      await slide({ x, y: y - by }, { x, y: y - by });
      await touch('touchEnd');
    },

    /** Holds the row until it lifts, and lets it go at the target's upper edge. */
    async dragAbove(row: Locator, target: Locator) {
      const [to, from] = [await pointIn(target, 0.1), await pointIn(row)];
      await touch('touchStart', from);
      await page.locator('.voxnik-ui-drag-and-drop-mobile-expect-dragstart').waitFor();
      await slideAndLift(from, to);
    },

    /** Holds the row until it lifts, and carries it up out of its sheet to the place of a row on the screen behind. */
    async dragOutOfSheet(row: Locator, target: Locator) {
      const from = await pointIn(row);
      const top = { x: from.x, y: 60 };
      await touch('touchStart', from);
      await page.locator('.voxnik-ui-drag-and-drop-mobile-expect-dragstart').waitFor();
      await slide(from, top);
      await page.locator('.voxnik-ui-dialog-window--aside').waitFor();
      const { x, y, height } = (await target.boundingBox())!;
      await slideAndLift(top, { x: x + 100, y: y + height * 0.7 });
    },

    /**
     * On Android, going back sends the page a close request. Elsewhere only the Esc key makes one, so this presses Esc
     * and keeps the key event from the page.
     */
    async goBack() {
      await page.evaluate(() => sessionStorage.setItem('hidesEscape', 'once'));
      await page.keyboard.press('Escape');
    },
  };
}

/** For `addInitScript`: it has to listen before the page does. */
export function hideEscapeOnRequest(): void {
  const hide = (event: Event) => {
    if (!sessionStorage.getItem('hidesEscape')) return;
    sessionStorage.removeItem('hidesEscape');
    event.stopImmediatePropagation();
  };
  addEventListener('keydown', hide, { capture: true });
}
