import { expect } from 'vitest';
import type { Screen } from './screenOf';

/** The subtasks, people and files of the open task. */
export function detailsOf({ details, named, page }: Screen) {
  const rowsIn = (part: string) => details.locator(`${part} .voxnik-ui-list__row:not(.voxnik-control-add-row)`);
  const subtasks = rowsIn('.voxnik-entry-details-checklist');
  const [people, files] = [rowsIn('.voxnik-control-persons'), rowsIn('.voxnik-control-files')];
  const newSubtask = details.getByRole('textbox', { name: 'Add subtask...' });
  const titlesOf = (rows: typeof files) => () =>
    rows.evaluateAll(all =>
      all.map(row => {
        const title = row.querySelector<HTMLElement>('.voxnik-ui-list__row__title')!.innerText;
        return `${row.querySelector(':checked') ? '✓' : ''}${title}`;
      }),
    );

  return {
    newSubtask,
    subtask: (text: string) => subtasks.filter({ hasText: text }),
    person: (name: string) => people.filter({ hasText: name }),
    file: (name: string) => files.filter({ hasText: name }),

    async addSubtasks(...texts: string[]) {
      await newSubtask.click();
      for (const text of texts) await page.keyboard.type(`${text}\n`);
    },

    /** Types on at the end of a subtask, and stays in it. */
    async writeOn(subtask: string, text: string) {
      await named('button', subtask, details).click();
      await named('textbox', 'Subtask', details).pressSequentially(text);
    },

    /** "✓" stands before a ticked one. */
    hasSubtasks: (...texts: string[]) => expect.poll(titlesOf(subtasks)).toEqual(texts),
    hasPeople: (...names: string[]) => expect.poll(titlesOf(people)).toEqual(names),
    hasFiles: (...names: string[]) => expect.poll(titlesOf(files)).toEqual(names),
  };
}
