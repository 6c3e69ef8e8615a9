import type { BrowserContext } from 'playwright-core';
import type { Changes } from '@/sdk/core/protocol/events';
import type { Entry } from '@/shared/records/entry';

/** What a person sees at one moment. Entries are named by their uuids. */
export interface Sight {
  /**
   * From top to bottom, with all that each row or card says. In a board, those in the column of the selected card, or
   * all when there is none.
   */
  rows: { uuid: string; text: string; column: number }[];
  /** The one that is marked as selected. */
  selected: string | null;
  /** The one after it, or before the last one, also if that stands in another column. */
  nextToIt: string | null;
  /** The field that takes what is typed, if it belongs to an entry. */
  field: { uuid: string; text: string } | null;
}

interface Watch {
  now(): Sight;
  /** At the last key or press, before the page had done anything about it. */
  atLastInput: Sight & { under: string | null; time: number };
  /** In ms. On a slow device, many keys come before the next frame. */
  frameDelay: number;
  /** From then on, `hasHeard` tells whether the page knows of a change of an entry. */
  listenTo(listId: number): void;
  hasHeard(entry: Pick<Entry, 'uuid' | 'updated_at'>): boolean;
}

declare global {
  /** Stands in pages that were prepared by `watchSight`. */
  var sight: Watch;
}

function watch() {
  const uuidOf = (element: Element | null | undefined) =>
    element?.closest('[list-entry-uuid]')?.getAttribute('list-entry-uuid') ?? null;

  function now(): Sight {
    const isGrid = document.querySelector('main [role=grid]');
    // In a gantt, the bar of a selected entry is such a card too, but what is typed goes to the cell.
    const marked = document.querySelector(isGrid ? '#voxnik-cell-cursor' : 'main .voxnik-badge-selected');
    const all = [
      ...document.querySelectorAll<HTMLElement>(`main ${isGrid ? '[role=row][list-entry-uuid]' : '.voxnik-badge'}`),
    ];
    const columnOf = (element: Element | null) => element?.closest('.voxnik-kanban-view__column');
    const columns = [...document.querySelectorAll('.voxnik-kanban-view__column')];
    const column = columnOf(marked) ?? document;
    const place = all.findIndex(row => row.contains(marked));
    const { activeElement: active } = document;
    const uuid = active?.matches('textarea, [contenteditable]') ? uuidOf(active) : null;
    return {
      rows: all
        .filter(row => column.contains(row))
        .map(row => ({
          uuid: uuidOf(row)!,
          text: row.innerText.replaceAll(/\s+/g, ' '),
          column: columns.indexOf(columnOf(row)!),
        })),
      selected: uuidOf(marked),
      nextToIt: marked && uuidOf(all[place + 1] ?? all[place - 1]),
      field: uuid ? { uuid, text: (active as HTMLTextAreaElement).value ?? active!.textContent } : null,
    };
  }

  const { requestAnimationFrame: request, cancelAnimationFrame: cancel } = globalThis;
  globalThis.requestAnimationFrame = callback =>
    sight.frameDelay ? -setTimeout(() => callback(performance.now()), sight.frameDelay) : request(callback);
  globalThis.cancelAnimationFrame = id => (id < 0 ? clearTimeout(-id) : cancel(id));

  const heard = new Map<string, string>();
  let hasHeardAll = false;
  globalThis.sight = {
    now,
    atLastInput: { ...now(), under: null, time: 0 },
    frameDelay: 0,
    listenTo(listId) {
      const entries = voxnik.entries({ listId });
      entries.onReloadNeeded(() => (hasHeardAll = true));
      entries.subscribe(({ added = [], changed = [], removed = [] }: Changes<Entry[]>) => {
        for (const { uuid, updated_at } of [...added, ...changed]) heard.set(uuid, updated_at);
        for (const { uuid } of removed) heard.set(uuid, 'gone');
      });
    },
    hasHeard: ({ uuid, updated_at }) => hasHeardAll || (heard.get(uuid) ?? '') >= updated_at,
  };
  // Registered before the app's own listeners.
  for (const type of ['keydown', 'pointerdown'])
    addEventListener(
      type,
      ({ target }) => {
        sight.atLastInput = { ...now(), under: uuidOf(target as Element), time: performance.now() };
      },
      { capture: true },
    );
}

export const watchSight = (context: BrowserContext) => context.addInitScript(watch);
