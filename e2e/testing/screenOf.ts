import type { Locator, Page } from 'playwright-core';
import { expect } from 'vitest';

type Role = Parameters<Page['getByRole']>[0];

const literally = (words: string) => words.replace(/[^\w\s]/g, '\\$&');

/** One window as a person sees and uses it. What `has…` and `sees` expect is waited for. */
export function screenOf(page: Page) {
  // What is covered or slides out is still in the document. Found rows take no clicks while they have only just come.
  const onShow = page.locator(':not([inert] *, .voxnik-ui-list[aria-busy=true] *)');
  const named = (role: Role, name: string | RegExp, within: Page | Locator = page) =>
    within.getByRole(role, { name, exact: true }).and(onShow).last();
  const field = (label: string) =>
    page.getByLabel(label, { exact: true }).and(page.locator(':is(input, textarea):not([inert] *)'));
  const dialogs = page.locator('[role=dialog], [role=alertdialog]');
  const details = page.locator('.voxnik-entry-details-dialog');
  const panel = page.getByRole('navigation');
  const box = page.getByRole('textbox', { name: 'Add Task' });
  const cards = page.locator('main .voxnik-badge');
  const card = (title: string) => cards.filter({ has: page.getByText(title, { exact: true }) }).first();
  const listRow = (name: string) => panel.getByRole('link', { name: new RegExp(`^${literally(name)}( My|$)`) });

  const titlesOf = (shown: Locator) => () =>
    shown.evaluateAll(all =>
      all.map(each => {
        const title = each.querySelector('.voxnik-badge-element-heading')?.textContent;
        const isStarred = each.querySelector('.voxnik-badge-user-tag');
        return `${each.matches('.voxnik-badge-checked') ? '✓' : ''}${title}${isStarred ? '★' : ''}`;
      }),
    );

  const isAtRest = () =>
    page.waitForFunction(() =>
      document.getAnimations().every(each => each.timeline !== document.timeline || each.playState !== 'running'),
    );

  const press = (name: string | RegExp) => named('button', name).click();

  async function choose(name: string) {
    await named('menuitem', name).click();
    await page.getByRole('menu').waitFor({ state: 'detached' });
  }

  async function fromMenuOf(target: Locator, row: string) {
    await target.click({ button: 'right' });
    await choose(row);
  }

  async function pointIn(target: Locator, down: number) {
    await target.waitFor();
    await isAtRest();
    const { x, y, width, height } = (await target.boundingBox())!;
    return [x + Math.min(width / 2, 120), y + height * down] as const;
  }

  /** With the button held, to a point at this share of the target's height. */
  async function carryTo(target: Locator, down = 0.5) {
    await page.mouse.move(...(await pointIn(target, down)), { steps: 12 });
    await page.evaluate(async () => {
      for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
    });
  }

  return {
    page,
    box,
    card,
    details,
    dialog: dialogs.last(),
    field,
    listRow,
    named,
    panel,

    /** Every change made here has reached the server. */
    hasSaved: () => expect.poll(() => page.evaluate(() => voxnik.isQueueEmpty())).toBe(true),
    /** Nothing slides or fades any more. */
    isAtRest,
    press,
    choose,
    fromMenuOf,
    carryTo,
    /** Presses a button of the question that is asked, or about to be. */
    answer: (name: string) => named('button', name, page.getByRole('alertdialog')).click(),
    tick: (title: string) => card(title).getByRole('checkbox').click(),

    async keys(...keys: string[]) {
      for (const key of keys) await page.keyboard.press(key);
    },

    /** Fills in a form by its labels and sends it with Enter. */
    async send(values: Record<string, string>) {
      for (const [label, value] of Object.entries(values)) await field(label).fill(value);
      await page.keyboard.press('Enter');
    },

    async add(...titles: string[]) {
      await box.click();
      for (const title of titles) await page.keyboard.type(`${title}\n`);
    },

    async paste(text: string) {
      await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
      await page.evaluate(text => navigator.clipboard.writeText(text), text);
      await box.press('ControlOrMeta+v');
    },

    async rename(title: string, newTitle: string) {
      await card(title).click({ button: 'right' });
      await named('textbox', 'Title').fill(newTitle);
      await page.keyboard.press('Enter');
    },

    /** Types on at the end of the open task's notes, and stays in them. */
    async writeNotes(text: string) {
      await named('button', 'Notes', details).click();
      await field('Notes').pressSequentially(text);
    },

    async toggleSelected(...titles: string[]) {
      for (const title of titles) await card(title).click({ modifiers: ['Alt'] });
    },

    async drag(source: Locator, target: Locator, down?: number) {
      await page.mouse.move(...(await pointIn(source, 0.5)));
      await page.mouse.down();
      await carryTo(target, down);
      await page.mouse.up();
      await page.locator('.gu-mirror').waitFor({ state: 'detached' });
    },

    /** Texts, and for a name that ends in ".png" a picture. */
    async dropFiles(target: Locator, ...names: string[]) {
      const dataTransfer = await page.evaluateHandle(async names => {
        const canvas = new OffscreenCanvas(40, 30);
        canvas.getContext('2d')!.fillRect(0, 0, 20, 20);
        const carried = new DataTransfer();
        for (const name of names) {
          const content = name.endsWith('.png')
            ? await canvas.convertToBlob()
            : new Blob([name], { type: 'text/plain' });
          carried.items.add(new File([content], name, { type: content.type }));
        }
        return carried;
      }, names);
      for (const type of ['dragenter', 'dragover', 'drop']) await target.dispatchEvent(type, { dataTransfer });
    },

    async openList(name: string) {
      await listRow(name).click();
      await named('heading', name, page.getByRole('banner')).waitFor();
    },

    async openSettingsOf(name: string) {
      await fromMenuOf(listRow(name), 'Settings');
      await field('Description').waitFor();
    },

    async fromUserMenu(row: string) {
      await page.locator('.brolix-ui-navigation-user').click();
      await named('menuitem', row).click();
    },

    async fromDetailsMenu(row: string) {
      await named('button', 'Actions', details).click();
      await choose(row);
    },

    sees: (text: string | RegExp) => page.getByText(text).first().waitFor(),
    /** From top to bottom. "✓" stands before a done task, "★" after a starred one. */
    hasTasks: (...titles: string[]) => expect.poll(titlesOf(cards)).toEqual(titles),
    hasSelected: (...titles: string[]) =>
      expect.poll(titlesOf(cards.and(page.locator('.voxnik-badge-selected')))).toEqual(titles),
    hasArchived: (...titles: string[]) => expect.poll(titlesOf(dialogs.locator('.voxnik-badge'))).toEqual(titles),
    /** The panel from top to bottom, folders in brackets. Smart lists are left out. */
    hasLists: (outline: string) =>
      expect
        .poll(() =>
          panel
            .locator('a[href^="/c/"] .voxnik-ui-list__row__title, [role=heading]')
            .evaluateAll(all => all.map(each => (each.role ? `[${each.textContent}]` : each.textContent)).join(' ')),
        )
        .toBe(outline),
    /** The people in the topmost dialog, each with their role in brackets. */
    hasMembers: (...members: string[]) =>
      expect
        .poll(() =>
          dialogs
            .last()
            .locator('.voxnik-ui-list__row:has(.voxnik-user-profile):not([inert] *) .voxnik-ui-list__row__main')
            .evaluateAll(all => all.map(({ children: [name, role] }) => `${name!.textContent} (${role?.textContent})`)),
        )
        .toEqual(members),
    hasMenu: (...rows: string[]) => expect.poll(() => page.getByRole('menuitem').allInnerTexts()).toEqual(rows),
    /** A card has the focus in its title. */
    hasFocusOn: (target: Locator) => target.and(page.locator(':focus, .voxnik-badge:has(a:focus)')).waitFor(),
    hasNoDialog: () => expect.poll(() => dialogs.count()).toBe(0),
    address: () => expect.poll(() => new URL(page.url()).pathname),
  };
}

export type Screen = ReturnType<typeof screenOf>;
