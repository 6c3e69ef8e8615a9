/*
 * Keeps the state for moving or copying entries of one list to another: the chosen target, how the
 * fields of both lists pair up, and whether a missing connection blocks the move. Creating it at
 * once starts loading the workspaces and settles on a first target. Every choice of a target goes
 * through `setTargetList`, which puts the loaded pairing into `mapping$`; the person's own choices
 * then replace parts of it. `submit` reads that same state, so nothing is sent before a mapping
 * has arrived.
 */
import { ListModelService } from '@/lists/data/ListModelService';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { canCarry, type FieldMap } from '@/shared/entries/pairFields';
import { isFilterEmpty } from '@/shared/filters/getAllFilterTerms';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ToastService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { mayInList } from '@/ui/permissions/mayInList';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { loadMapping, type Mapping } from './loadMapping';
import type { EntriesOfList } from './lostLabels';

export interface EntriesToMove extends EntriesOfList {
  /** The list that is chosen at first. By default, that is the one to which entries were moved last. */
  targetList?: List;
  /**
   * Sent negated as `deprecateSourceEntries`. It also decides whether the closing message speaks
   * of copied or moved entries.
   */
  copyEntries: boolean;
  /** What `listEntryUuids` have become by the time of the move. With "all", further exceptions may have joined them. */
  readUuids?(): string[];
  /** Shown in the dialog, where it is known, and followed there. */
  readCount?(): number;
  /**
   * Runs after a copy too, once the new entries are there and before `submit` resolves.
   */
  onMoved?(): void;
}

/**
 * Sources without a target are left out, so several fields may stay unassigned. For { a: x, b: x,
 * c: y, d: null } this gives a and b.
 */
const sourcesOfDoubleTargets = (map: FieldMap) =>
  Object.keys(map).filter(
    source => map[source] && Object.values(map).filter(other => other === map[source]).length > 1,
  );

/** In ms. The dialog waits no longer than this to learn which list was the last target. */
const patienceForLastTarget = 1000;

/**
 * Being offline, a failed request and a timeout all end as null, so opening never fails because of
 * this and falls back to the first valid list.
 */
function loadLastTarget(list: List): Promise<List | null> | null {
  if (!VoxnikStore().isOnline()) return null;
  return Promise.race([
    ListModelService.getLastTargetList({ listAllId: list.id }).catch(() => null),
    new Promise<null>(resolve => setTimeout(resolve, patienceForLastTarget, null)),
  ]);
}

export function createMoveEntries(scope: Scope, input: EntriesToMove) {
  const { list, copyEntries, shouldMoveAll = false, filter } = input;
  // A function rather than a list, because the uuids are read afresh for each mapping and once
  // more on submit.
  const readUuids = input.readUuids ?? (() => input.listEntryUuids);
  const voxnik = VoxnikStore();
  /** Null during the first load. */
  const workspaces$ = new ObservableValue<WorkspaceWithLists[] | null>(null);
  // The source list itself stands for "no target yet", which is why `setTargetList` compares the
  // ids.
  const targetList$ = new ObservableValue(list);
  const mapping$ = new ObservableValue<Mapping | 'noTarget' | 'loading' | 'failed'>('noTarget');
  const beginMapping = scope.newestOnly();
  const isInvalidTargetList = (target: List) => target.id === list.id || !mayInList(target, 'createListEntries');

  /** Moving all that pass the filter needs a connection, since only the server knows them all. */
  const lacksConnection$ = new ObservableValue(shouldMoveAll && !voxnik.isOnline());
  scope.add(
    voxnik.onConnectionChanged(({ onLine }) => {
      lacksConnection$.setValue(shouldMoveAll && !onLine);
      // Only a failed mapping is loaded again. One that has arrived may hold choices of the
      // person, which a reload would overwrite.
      if (onLine && mapping$.getValue() === 'failed') void setTargetList(targetList$.getValue());
    }),
  );

  async function setTargetList(chosen: List | null | undefined) {
    const targetList = chosen ?? list;
    // Taken before the early return below, so that going back to no target also outdates a mapping
    // that is still loading. Otherwise its late answer would replace 'noTarget'.
    const isNewest = beginMapping();
    targetList$.setValue(targetList);
    if (targetList.id === list.id) return mapping$.setValue('noTarget');
    mapping$.setValue('loading');
    const mapping = await loadMapping({ ...input, listEntryUuids: readUuids() }, targetList).catch(
      () => 'failed' as const,
    );
    if (isNewest()) mapping$.setValue(mapping);
  }

  async function open() {
    const [workspaces, last] = await Promise.all([
      WorkspacesAndListsLiveCache()
        .getWorkspacesWithLists()
        .catch(() => []),
      input.targetList ?? loadLastTarget(list),
    ]);
    if (scope.isDestroyed) return;
    const others = workspaces.flatMap(({ lists }) => lists).filter(other => !isInvalidTargetList(other));
    // The last target counts only if it is still among the valid lists. With no valid list at all,
    // undefined is passed and the state becomes 'noTarget'. The call sets the target before its
    // first wait, so that is in place when `workspaces$` stops being null.
    void setTargetList(others.find(({ id }) => id === last?.id) ?? others[0]);
    workspaces$.setValue(workspaces);
  }
  void open();

  function getMapping() {
    const mapping = mapping$.getValue();
    // The other states are strings, so an object means that the mapping has loaded.
    return typeof mapping === 'object' ? mapping : undefined;
  }

  // Does nothing until a mapping has loaded. It sets a new object instead of changing the present
  // one.
  function changeMapping(change: Partial<Mapping>) {
    const mapping = getMapping();
    if (mapping) mapping$.setValue({ ...mapping, ...change });
  }

  // Does not look for targets chosen twice; `submit` does, since it then has to show which fields
  // are concerned.
  const canSubmit = () => !lacksConnection$.getValue() && !!getMapping();

  /** Resolves with the new entries, or with undefined when the choices are incomplete. */
  async function submit(): Promise<Entry[] | undefined> {
    if (!canSubmit()) return;
    const suggestionsMap = getMapping()?.suggestionsMap ?? {};
    const doubles = sourcesOfDoubleTargets(suggestionsMap);
    // Nothing is sent here. The mapping opens with the fields in question marked, and the result
    // is undefined as for other incomplete choices.
    if (doubles.length) return void changeMapping({ inQuestion: doubles, notice: 'chosenTwice', isVisible: true });

    const target = targetList$.getValue();
    // Read once, so that the uuids sent and the keys of the map below are the same. With
    // `shouldMoveAll` they name the entries that stay behind, hence no new uuids are made for
    // them.
    const listEntryUuids = readUuids();
    const created = await dispatchAndExplain(
      voxnik.entries({ listId: list.id }).moveListEntriesToList({
        targetListId: target.id,
        listEntryUuids,
        listEntryUuidMap: shouldMoveAll ? null : Object.fromEntries(listEntryUuids.map(uuid => [uuid, newUuid()])),
        suggestionsMap,
        deprecateSourceEntries: !copyEntries,
        shouldMoveAll,
        filter: isFilterEmpty(filter) ? null : filter,
      }),
    );
    const count = created.length;
    // One moved entry gives LIST_ENTRIES.MOVED_ONE_ENTRY; 0 or 2 copied ones give
    // LIST_ENTRIES.COPIED_MULTIPLE_ENTRIES.
    const message = t(
      `LIST_ENTRIES.${copyEntries ? 'COPIED' : 'MOVED'}_${count === 1 ? 'ONE_ENTRY' : 'MULTIPLE_ENTRIES'}`,
      {
        count,
        list: target.name,
        entryName: entryNameOf({ list }),
        entryNamePlural: entryNameOf({ list, plural: true }),
      },
    );
    ToastService().create({ type: 'success', message, showOkayButton: true, timeout: 3000 });
    // Not awaited: the entries exist by now, so a failed synchronization is only logged.
    if (voxnik.isOnline()) voxnik.triggerListSynchronization({ listId: target.id }).catch(console.warn);
    input.onMoved?.();
    return created;
  }

  return {
    workspaces$: workspaces$.readOnly(),
    targetList$: targetList$.readOnly(),
    mapping$: mapping$.readOnly(),
    lacksConnection$: lacksConnection$.readOnly(),
    isInvalidTargetList,
    setTargetList,
    canSubmit,
    submit,
    showListElementMapping: () => changeMapping({ isVisible: true }),
    getSelectedTargetElement: (source: Element) =>
      getMapping()?.targetListElements.find(({ uuid }) => uuid === getMapping()?.suggestionsMap[source.uuid]) ?? null,
    // A target that another source already has is still offered; `submit` catches the double.
    getTargetListElementOptions: (source: Element) =>
      getMapping()?.targetListElements.filter(target => canCarry(source, target)) ?? [],
    // Null is stored as a choice of its own: this field's values go nowhere.
    selectTargetListElement: (source: Element, target: Element | null) =>
      changeMapping({ suggestionsMap: { ...getMapping()?.suggestionsMap, [source.uuid]: target?.uuid ?? null } }),
  };
}

export type MoveEntries = ReturnType<typeof createMoveEntries>;
