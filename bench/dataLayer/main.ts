import { browserEnvironment } from '@/sdk/core/browserEnvironment';
import { createHost } from '@/sdk/core/createHost';
import type { Voxnik } from '@/sdk/core/facade/createVoxnik';
import { startVoxnik } from '@/sdk/core/facade/startVoxnik';
import { getTaskData } from '@/shared/entries/getTaskData';
import { valueKey } from '@/shared/records/entry';
import type { Workspace } from '@/shared/records/list';
import type { User } from '@/shared/records/user';
import { makeTodoList } from '@/shared/testing/lists';
import { randomEntries } from '@/shared/testing/randomEntries';
import { makeUser } from '@/shared/testing/records';

/** Browsers refuse this port, so the device is offline and every change keeps waiting. */
const globals = {
  version: 'bench',
  serverUrl: 'http://127.0.0.1:9',
  environment: 'production',
  isMobileApp: false,
  appType: 'todos',
};
const { list, elements, fields, todo, done } = makeTodoList();
const listId = list.id;
const stageKey = valueKey(fields.stage, 'categories');
const question = {
  limit: 250,
  taskData: { listElementKey: stageKey, done: getTaskData({ list, listElements: elements })!.done! },
};
let voxnik: Voxnik;

const measurements = {
  /** Leaves a store with one synchronized list. */
  async fillStore(count: number) {
    const { context } = createHost(browserEnvironment(globals));
    await context.clear();
    await context.signIn({ user: { ...makeUser(1, 'Ada'), settings: {} } as User, token: 'token' });
    await context.write(
      draft => {
        const now = new Date().toISOString();
        draft.workspaces.replace([{ id: list.workspaceId } as Workspace]);
        draft.lists.replace([list]);
        draft.listSynchronizations.set({
          listId,
          created_at: now,
          last_completed_at: now,
          wasSynchronizedAtLeastOnce: true,
        });
        draft.elements(listId).replace(elements);
        for (const entry of randomEntries({ list, elements }, count)) draft.entries(listId).set(entry);
      },
      { listIds: [listId] },
    );
    await context.closeStore();
  },

  /** Milliseconds from the worker's start to its first page. */
  async timeFirstPage() {
    const start = performance.now();
    voxnik = startVoxnik({ globals, storage: localStorage, isIos: false });
    const { listEntries } = await voxnik.entries({ listId }).loadForListView(question);
    if (listEntries.length !== question.limit) throw new Error('The first page is not full.');
    return performance.now() - start;
  },

  /** Milliseconds from each dispatch to its published change. */
  async timeTicks(count: number) {
    const entries = voxnik.entries({ listId });
    const { listEntries } = await entries.loadForListView({ ...question, skip: 1 });
    const times: number[] = [];
    for (const entry of listEntries.slice(0, count)) {
      const stage = (entry[stageKey] as number[])[0] === done.id ? todo : done;
      const start = performance.now();
      const stop = entries.subscribe(() => times.push(performance.now() - start));
      await voxnik.dispatch(voxnik.entry(entry).update({ [stageKey]: [stage.id] }));
      stop();
    }
    return times;
  },
};

declare global {
  var dataLayer: typeof measurements;
}
globalThis.dataLayer = measurements;
