import { dropTextDraft, keepTextDraft } from '@/controls/text/textDrafts';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { Checklist, Entry } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { withItemKeys, type KeyedChecklist, type KeyedItem } from './withItemKeys';

/**
 * Every entry's first checklist is made with this uuid, so that two devices begin the same one.
 * The entry's own uuid would not do: it changes when the entry moves to another list.
 */
const FIRST_UUID = '00000000-0000-4000-8000-000000000001';

const withoutKeys = (checklists: KeyedChecklist[]): Checklist[] =>
  checklists.map(checklist => ({ ...checklist, items: checklist.items.map(({ key, ...item }) => item) }));

/**
 * The checklists of an entry. Each change is sent together with the version that was shown, so that it does not undo
 * what others have saved meanwhile. While an item is being edited, changes by others do not move the rows. Callers
 * report failures.
 */
export function createChecklists(scope: Scope, listEntry$: ReadOnlyObservableValue<Entry>) {
  const { listId, uuid } = listEntry$.getValue();
  const checklists$ = new ObservableValue<KeyedChecklist[]>([]);
  let madeUuid: string | undefined;
  let editedKey: number | undefined;
  const heldUuids = new Set<string>();

  function showStored() {
    if (editedKey !== undefined) return;
    const shown = new Map(checklists$.getValue().map(each => [each.uuid, each]));
    const stored = listEntry$.getValue().checklists ?? [];
    const checklists = stored.map(each => withItemKeys(each, shown.get(each.uuid)?.items));
    [...shown.values()].forEach((each, index) => {
      const isGone = !stored.some(({ uuid }) => uuid === each.uuid);
      if (isGone && heldUuids.has(each.uuid)) checklists.splice(index, 0, { ...each, items: [] });
    });
    checklists$.setValue(checklists);
  }
  scope.add(listEntry$.stream(showStored));

  async function save(checklists: Checklist[]) {
    const from = { checklists: withoutKeys(checklists$.getValue()) };
    await VoxnikStore().dispatch(VoxnikStore().entry({ listId, uuid }).updateChecklists(checklists, { from }));
  }

  const changeItems = (change: (checklist: KeyedChecklist) => KeyedItem[]) =>
    save(withoutKeys(checklists$.getValue().map(checklist => ({ ...checklist, items: change(checklist) }))));

  const update = ({ key }: KeyedItem, changes: Partial<KeyedItem>) =>
    changeItems(({ items }) => items.map(item => (item.key === key ? { ...item, ...changes } : item)));

  const draftPlaceOf = (checklist: Checklist) => ({ listId, uuid, checklistUuid: checklist.uuid });

  return {
    checklists$: checklists$.readOnly(),
    isEditing: () => editedKey !== undefined,

    /** Shown while the entry has no checklist. It is stored together with its first item. */
    blank: {
      uuid: FIRST_UUID,
      name: t('DETAILS_VIEW.CHECKLIST.DEFAULT_NAME'),
      items: [],
      shouldCheckedItemsBeHidden: false,
    } as KeyedChecklist,

    createChecklist() {
      madeUuid = checklists$.getValue().length ? newUuid() : FIRST_UUID;
      const name = t('DETAILS_VIEW.CHECKLIST.DEFAULT_NAME');
      return save([
        ...withoutKeys(checklists$.getValue()),
        { uuid: madeUuid, name, items: [], shouldCheckedItemsBeHidden: false },
      ]);
    },

    /** True the first time that it is asked for the checklist that was made last, which then takes the focus. */
    takeFocus(checklist: Checklist): boolean {
      if (checklist.uuid !== madeUuid) return false;
      madeUuid = undefined;
      return true;
    },

    /**
     * While somebody types a new item, its checklist is shown even if others delete it. Gives what ends that, from the
     * entry's next change on.
     */
    hold({ uuid }: Checklist) {
      heldUuids.add(uuid);
      return () => void heldUuids.delete(uuid);
    },

    updateChecklist: (checklist: Checklist, changes: Partial<Pick<Checklist, 'name' | 'shouldCheckedItemsBeHidden'>>) =>
      save(
        withoutKeys(checklists$.getValue()).map(each =>
          each.uuid === checklist.uuid ? { ...each, ...changes } : each,
        ),
      ),

    async deleteChecklist(checklist: Checklist) {
      heldUuids.delete(checklist.uuid);
      await save(withoutKeys(checklists$.getValue()).filter(each => each.uuid !== checklist.uuid));
      showStored();
    },

    convertToSubentries: (checklist: Checklist, field: Element) =>
      dispatchAndExplain(
        VoxnikStore()
          .entry({ listId, uuid })
          .convertChecklistToSubentries({ checklistUuid: checklist.uuid, listElementUuid: field.uuid }),
      ),

    add(checklist: Checklist, texts: string[]) {
      const all = withoutKeys(checklists$.getValue());
      if (!all.some(each => each.uuid === checklist.uuid)) all.push({ ...checklist, items: [] });
      all.find(each => each.uuid === checklist.uuid)!.items.push(...texts.map(text => ({ text, checked: false })));
      return save(all);
    },

    toggle: (item: KeyedItem) => update(item, { checked: !item.checked }),

    remove: ({ key }: KeyedItem) => changeItems(({ items }) => items.filter(item => item.key !== key)),

    /** Moves an item directly below `previous`, or to the top if that is undefined. */
    move: ({ item, target, previous }: { item: KeyedItem; target: string; previous: KeyedItem | undefined }) =>
      changeItems(checklist => {
        const others = checklist.items.filter(({ key }) => key !== item.key);
        if (checklist.uuid !== target) return others;
        return others.toSpliced(others.findIndex(({ key }) => key === previous?.key) + 1, 0, item);
      }),

    startEdit(item: KeyedItem) {
      editedKey = item.key;
    },

    keepTyped: (checklist: Checklist, item: KeyedItem, text: string) =>
      keepTextDraft({ ...draftPlaceOf(checklist), storedText: item.text, text }),

    /** If the text was deleted, the item keeps the old one. If the save fails, the edit goes on. */
    async endEdit(checklist: Checklist, item: KeyedItem, text: string) {
      if (text && text !== item.text.trim()) await update(item, { text });
      dropTextDraft(draftPlaceOf(checklist));
      if (editedKey !== item.key) return;
      editedKey = undefined;
      showStored();
    },
  };
}

export type Checklists = ReturnType<typeof createChecklists>;
