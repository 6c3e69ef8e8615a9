import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { eventBus } from '@/shared/eventBus';
import { taskDataOf } from '@/shell/taskDataOf';
import { isVirtualOccurrence } from '@/shared/entries/isVirtualOccurrence';
import type { Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import { openPreview } from '@/controls/files/preview/openPreview';
import type { EntryInList } from '../EntryInterfaces';
import { openEntry } from '../openEntry';
import { pictureOf } from './BadgeImage';
import { CardSources } from './CardSources';
import { createTitleEdit, type TitleEdit } from './createTitleEdit';
import { noteTitleEnd, typeOnInNextCard } from './openTitle';
import type { VoxnikBadgeProps } from './VoxnikBadgeProps';

const loadOccurrences = loader(() => import('../recurrence/confirmOccurrence'));

/** "title" edits the title in its place on the card, "overlay" lifts the card and shows its menu. */
export type BadgeEdit = 'title' | 'overlay';

/** The state of one entry's card, including an edit. When a card is given another entry, a new state is made. */
export function createBadge(scope: Scope, owner: { readonly current: VoxnikBadgeProps }) {
  const { listId, uuid } = owner.current.listEntry;
  const source = CardSources().ofList(listId, owner.current.listElements);
  const selections = CollectionServiceSelectedEntries();
  const edit$ = new ObservableValue<BadgeEdit | null>(null);
  /** Outlasts `edit$` until the title is saved. */
  const titleEdit$ = new ObservableValue<TitleEdit | null>(null);
  /** Where the page was when the edit began, and what the title said. */
  let start = { address: '', text: '' };
  const takesFiles$ = new ObservableValue(false);

  // The version that the store has published last, and the owner's version that it replaces. It no longer counts when
  // the owner passes another one.
  const published$ = new ObservableValue<{ entry: Entry; over: Entry } | null>(null);
  scope.add(source.followEntry(uuid, entry => published$.setValue({ entry, over: owner.current.listEntry })));

  /**
   * What the card shows. A component that calls this in its markup follows the entry, the fields, the rights and the
   * selection. No card needs subscriptions of its own.
   */
  function shown() {
    const { list, listEntry: given, oneLine, imagePosition: wanted = 'none' } = owner.current;
    const published = published$.getValue();
    const listEntry = published?.over === given ? published.entry : given;
    const listElements = source.elements$.getValue() ?? owner.current.listElements ?? [];
    const selectionKey = { listId, listEntryUuid: uuid, isDeprecated: !!listEntry.deprecated_at };
    const imagePosition = oneLine && wanted === 'top' ? 'right' : wanted;
    const filesElement = listElements.find(element => elementCategoryOf(element)?.name === 'Files');
    const isStored = !listEntry.ACCESS_DENIED && !isVirtualOccurrence(listEntry);
    return {
      list,
      listEntry,
      listElements,
      taskData: taskDataOf({ list, listElements }),
      isStored,
      mayUpdate: isStored && mayInList(list, 'updateListEntries'),
      selectionKey,
      isSelecting: selections.isEntrySelectionModeActive(selectionKey),
      isSelected: selections.isListEntrySelected(selectionKey),
      imagePosition,
      filesElement,
      picture: filesElement && imagePosition !== 'none' ? pictureOf(listEntry, filesElement) : undefined,
    };
  }

  function setEdit(edit: BadgeEdit | null, { list, listEntry }: EntryInList) {
    edit$.setValue(edit);
    eventBus.emit('voxnik-badge-edit-status-changed', { isEdit: !!edit, list, listEntry });
  }

  /** People who may not change the title can still open the menu. */
  function startEdit(kind: BadgeEdit) {
    const { list, listEntry, isStored, mayUpdate } = shown();
    if (edit$.getValue() || !(kind === 'overlay' ? isStored : mayUpdate)) return;
    if (!titleEdit$.getValue()) {
      const titleEdit = createTitleEdit(scope, {
        listEntry,
        isOpen: () => !!edit$.getValue(),
        open: () => startEdit('title'),
        close() {
          setEdit(null, { list, listEntry });
          noteTitleEnd(uuid);
        },
        onGone(saved) {
          const isTyping = titleEdit.text$.getValue() !== start.text;
          if (location.href === start.address) typeOnInNextCard(uuid, { saved, isTyping });
        },
        onSaved: () => titleEdit$.setValue(null),
      });
      titleEdit$.setValue(titleEdit);
    }
    start = { address: location.href, text: titleEdit$.getValue()!.text$.getValue() };
    setEdit(kind, { list, listEntry });
  }
  if (owner.current.startInEditMode && !voxnikIsOnMobile) startEdit('title');

  function open(listEntry: Entry, openAsModal = !!owner.current.openAsModal) {
    const { list, onOpen, noActionOnOpen } = owner.current;
    onOpen?.({ listEntry, isModal: openAsModal });
    if (!noActionOnOpen) openEntry({ list, listEntry }, { ...owner.current, openAsModal });
  }

  return {
    shown,
    edit$: edit$.readOnly(),
    takesFiles$,
    titleEdit$: titleEdit$.readOnly(),
    startEdit,

    /**
     * Enter opens an entry. Only if it is the single selected one, Enter edits its title, which is a shortcut of the
     * list.
     */
    isEditedByEnter(): boolean {
      const { listEntry, mayUpdate, isSelected, isSelecting, selectionKey } = shown();
      const isTheSelection = isSelected && !isSelecting && selections.countSelectedListEntries(selectionKey) === 1;
      return isTheSelection && mayUpdate && !listEntry.deprecated_at;
    },

    press({ selects, isOnPicture }: { selects: boolean; isOnPicture: boolean }) {
      const { list, listEntry, isSelecting, selectionKey, picture, filesElement } = shown();
      if (isSelecting) selections.toggleListEntrySelected(selectionKey);
      else if (listEntry.ACCESS_DENIED) return;
      else if (isVirtualOccurrence(listEntry))
        loadOccurrences()
          .then(({ confirmOccurrence }) => confirmOccurrence(listEntry))
          .then(created => open(created, false), reportDialogFailure);
      else if (selects) selections.toggleListEntrySelected(selectionKey);
      else if (picture && isOnPicture)
        openPreview({ list, listEntry, file: picture, listElement: filesElement! }).catch(reportDialogFailure);
      else open(listEntry);
    },
  };
}
