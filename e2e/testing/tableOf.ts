import { expect } from 'vitest';
import type { Screen } from './screenOf';

/** A list that is shown as a table. */
export function tableOf({ page, named, press, drag }: Screen) {
  const grid = page.getByRole('grid');
  const header = (name: string) =>
    grid.getByRole('columnheader').filter({ has: page.getByText(name, { exact: true }) });
  const row = (title: string) => grid.getByRole('row').filter({ has: page.getByText(title, { exact: true }) });
  const textsOf = (shown: string) => () =>
    grid
      .locator(shown)
      .evaluateAll(rows =>
        rows.map(row =>
          Array.from(row.querySelectorAll<HTMLElement>('[list-element-uuid]'), cell => cell.innerText.trim()),
        ),
      );

  return {
    header,
    row,
    /** Counted from the first field. */
    cell: (title: string, column: number) => row(title).locator('[list-element-uuid]').nth(column),
    /** Each column's name and figure, in their order. */
    hasColumns: (...columns: string[]) =>
      expect
        .poll(async () => (await textsOf('[aria-rowindex="1"]')())[0]?.map(text => text.replaceAll(/\s+/g, ' ')))
        .toEqual(columns),
    /** Each row's values, in the order of the columns. */
    hasRows: (...rows: string[]) =>
      expect
        .poll(async () => (await textsOf('[list-entry-uuid]')()).map(values => values.join(' | ').trim()))
        .toEqual(rows),
    widthOf: async (name: string) => Math.round((await header(name).boundingBox())!.width),

    async resize(name: string, by: number) {
      const { x, y, width, height } = (await header(name).boundingBox())!;
      await page.mouse.move(x + width - 2, y + height - 4);
      await page.mouse.down();
      await page.mouse.move(x + width - 2 + by, y + height - 4, { steps: 4 });
      await page.mouse.up();
    },
    move: (name: string, onto: string) => drag(named('button', name, header(name)), header(onto)),
    async hide(name: string) {
      await named('button', name, header(name)).click();
      await press('Hide');
    },
  };
}
