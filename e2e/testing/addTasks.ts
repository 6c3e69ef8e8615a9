import { createEntry } from '@/shared/entries/createEntry';
import { getListEntryUpdateOrCreateParams } from '@/shared/entries/getListEntryUpdateOrCreateParams';
import { newUuid } from '@/shared/uuid';
import { change } from '../../server/core/change';
import { editEntries } from '../../server/entries/editEntries';
import type { TestServer } from '../../server/testing/startTestServer';

/** Fills a list in one step, before anybody has opened it. The tasks stand in the order of the titles. */
export function addTasks(server: TestServer, listId: number, titles: string[]): void {
  change(server.context, { user: null, appType: 'todos' }, c => {
    const fill: Parameters<typeof editEntries>[2] = edit => {
      for (const [index, text] of titles.entries()) {
        const values = getListEntryUpdateOrCreateParams({ text, listElements: edit.schema.elements });
        createEntry(edit, { ...values, uuid: newUuid(), sortOrder: (index + 1) * 1024 });
      }
    };
    editEntries(c, listId, fill, { isQuiet: true });
  });
}
