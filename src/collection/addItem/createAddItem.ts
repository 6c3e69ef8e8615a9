import { describeError } from '@/localization/describeError';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ToastService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { sessionStore } from '@/shell/device/storage';
import { draftEntry, type TypedEntry } from './draftEntry';

type Filter = FilterTree | null | undefined;
type Draft = EntryValues | undefined;

export interface AddItemInput {
  /** Where new entries go at first. */
  list: List;
  /** Called at each save. New entries get values that pass this filter. */
  getFilter?(list: List): Filter | Promise<Filter>;
  /** Keeps the unsent text for the session. */
  storageKey?: string;
  parent?: TypedEntry['parent'];
  /** Given by an owner that follows what is typed. */
  text$?: ObservableValue<string>;
  /** Given by an owner that changes the list for new entries. It is used in place of `list`. */
  selectedList$?: ObservableValue<List>;
  /** Values that the owner sets for a new entry, such as the label of its column. They replace those from the text. */
  createListEntryPrototype?(line: { list: List; text: string; indexInBuffer: number }): Draft | Promise<Draft>;
  /** After each entry. */
  onListEntriesCreated?(created: { listEntries: Entry[] }): void;
  /** Counts the running saves in `savesUnderWay$`. */
  showSpinner?: boolean;
}

export interface Line {
  text: string;
  values?: EntryValues;
}

export type AddItem = ReturnType<typeof createAddItem>;

export const createButtonText = (list: List, amount: number) =>
  t('ADD_ENTRY_CONTROL.CREATE_ENTRIES', { amount, entryName: entryNameOf({ list, amount }) });

/** In ms: the longest time for which a sent text stays in the box, until its card appears. */
const ONE_FRAME = 16;

async function goesToTop(ownersDraft: Promise<Draft>): Promise<boolean> {
  const { sortOrder } = (await ownersDraft.catch(() => undefined)) ?? {};
  if (sortOrder != null) return sortOrder === 'lowest';
  const user = await VoxnikStore().currentUser().load().catch(console.error);
  return user?.settings?.defaultSortOrderForNewEntries !== 'highest';
}

/**
 * Turns what is typed or pasted into entries. The box is emptied within a frame. If no entry could be created, the text
 * returns to it.
 */
export function createAddItem(scope: Scope, input: AddItemInput) {
  const { list: firstList, getFilter, storageKey, parent, text$ = new ObservableValue('') } = input;
  const selectedList$ = input.selectedList$ ?? new ObservableValue(firstList);
  const savesUnderWay$ = new ObservableValue(0);
  const countSaves = (change: number) =>
    input.showSpinner && savesUnderWay$.setValue(savesUnderWay$.getValue() + change);
  /**
   * Settles when all earlier saves are dispatched. The next save waits for it, so that entries keep their order even if
   * one takes longer to prepare.
   */
  let earlierSaves: Promise<unknown> = Promise.resolve();
  let waitingForCard: Scope | undefined;

  const dropSentText = () => waitingForCard?.destroy();

  /**
   * Empties the box when the new card arrives from the host. Emptying it right after the key press would delay that
   * card by a frame: once the page has changed, the browser delivers no messages before it has painted.
   */
  function emptyWhenCardComes() {
    const sent = text$.getValue();
    const timer = setTimeout(dropSentText, ONE_FRAME);
    waitingForCard = scope.child();
    waitingForCard.add(VoxnikStore().entries({ listId: selectedList$.getValue().id }).subscribe(dropSentText));
    waitingForCard.add(() => {
      clearTimeout(timer);
      if (text$.getValue() === sent) text$.setValue('');
    });
  }

  function giveBack(texts: string[]) {
    dropSentText();
    const before = (typedSince: string | null) => [...texts, typedSince].filter(Boolean).join('\n');
    if (!scope.isDestroyed) text$.setValue(before(text$.getValue()));
    else if (storageKey) sessionStore.setItem(storageKey, before(sessionStore.getItem(storageKey)));
  }

  /** Never rejects. The person is told about failures here. */
  async function saveLines(lines: Line[], list = selectedList$.getValue()): Promise<void> {
    const failures = new Map<Line, unknown>();
    const ownersDrafts = lines.map(async ({ text }, indexInBuffer) =>
      input.createListEntryPrototype?.({ list, text, indexInBuffer }),
    );
    async function draft({ text, values }: Line, index: number) {
      const owners = await ownersDrafts[index];
      return draftEntry({ text, values: { ...owners, ...values }, list, parent, filter: await getFilter?.(list) });
    }
    const drafts = lines.map((line, index) => draft(line, index).catch(error => void failures.set(line, error)));
    // If new entries go to the top, the last line must be created first, to keep the lines in their order. A single
    // line need not wait for this answer.
    const reversed = lines.length > 1 && !parent && goesToTop(ownersDrafts[0]!);
    const dispatched = Promise.all([Promise.all(drafts), reversed, earlierSaves]).then(([ready, isReversed]) => {
      const indexes = isReversed ? [...lines.keys()].reverse() : [...lines.keys()];
      return indexes.map(index => ready[index]?.create().catch(error => void failures.set(lines[index]!, error)));
    });
    earlierSaves = dispatched;
    countSaves(1);
    const created = await Promise.all(await dispatched);
    countSaves(-1);
    for (const entry of created)
      if (entry && !scope.isDestroyed) input.onListEntriesCreated?.({ listEntries: [entry] });
    if (failures.size === 0) return;

    const [error] = failures.values();
    console.error('Entry could not be created', error);
    giveBack(lines.filter(line => failures.has(line)).map(line => line.text));
    const message =
      lines.length > 1 ? t('ADD_ENTRY_CONTROL.PASTE_LINES_CONFIRMATION.CREATION_ERROR') : describeError(error);
    ToastService().create({ type: 'error', message });
  }

  /** What the person is typing. A text that was sent no longer counts, even if it still stands in the box. */
  function getText(): string {
    dropSentText();
    return text$.getValue().trim();
  }

  function takeText(): string {
    const text = getText();
    text$.setValue('');
    return text;
  }

  return {
    text$,
    hasText$: scope.ComputedObservableValue([text$], text => text !== ''),
    selectedList$,
    savesUnderWay$: savesUnderWay$.readOnly(),
    saveLines,
    getText,
    takeText,
    /** Must be called before the box handles any input. A text that was sent may still stand in it. */
    dropSentText,

    async save(): Promise<void> {
      const text = getText();
      emptyWhenCardComes();
      if (text) await saveLines([{ text }]);
    },

    /** To be called after a paste. If the box contains nothing else, the person is offered an entry for each line. */
    async offerLines(pasted: string): Promise<void> {
      const plain = (text: string) => text.replace(/\r\n?/g, '\n').replaceAll('\u00a0', ' ').trim();
      const lines = plain(pasted).split('\n').map(plain).filter(Boolean);
      if (lines.length < 2 || plain(pasted) !== plain(text$.getValue())) return;
      const isWanted = await VoxnikConfirmService()
        .confirm({
          title: t('ADD_ENTRY_CONTROL.PASTE_LINES_CONFIRMATION.TITLE', { lineCount: lines.length }),
          text: t('ADD_ENTRY_CONTROL.PASTE_LINES_CONFIRMATION.QUESTION'),
          okButtonText: createButtonText(selectedList$.getValue(), lines.length),
          okButtonClass: 'voxnik-button-primary',
          cancelButtonText: t('ADD_ENTRY_CONTROL.PASTE_LINES_CONFIRMATION.CONTINUE_EDITING'),
        })
        .catch(() => false);
      if (!isWanted) return;
      takeText();
      void saveLines(lines.map(text => ({ text })));
    },
  };
}
