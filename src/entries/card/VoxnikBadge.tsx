import { signal, untracked } from '@preact/signals';
import { useId, useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { getEntryHref } from '@/platform/url/routeTargets';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { getTaskData } from '@/shared/entries/getTaskData';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { didCursorMoveDuringLastClick } from '@/shell/input/inputState';
import { didUserIntentToOpenContentInANewTab } from '@/shell/input/pointerEvents';
import { touchFeedback } from '@/shell/input/showTouchFeedback';
import { CollectionServiceSelectedEntries } from '@/shell/services';
import { classNames } from '@/ui/classNames';
import { Icon } from '@/ui/icons/Icon';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import type { EntryInList } from '../EntryInterfaces';
import { openPreview } from '../files/openPreview';
import { openEntry } from '../openEntry';
import { BadgeContent } from './BadgeContent';
import { BadgeFileDrop } from './BadgeFileDrop';
import { BadgeHoverButtons } from './BadgeHoverButtons';
import { pictureOf } from './BadgeImage';
import { BadgeTitleEditor } from './BadgeTitleEditor';
import { CardSources } from './CardSources';
import { useShownEntry } from './useShownEntry';
import { VoxnikBadgeEditShadow } from './VoxnikBadgeEditShadow';
import type { VoxnikBadgeProps } from './VoxnikBadgeProps';
import './VoxnikBadge.css';

const OWN_CONTROLS = '.voxnik-badge-checkbox, .voxnik-badge-hover-buttons';

/** For "open in a new tab". Not following the route, or opening one task would draw every card again. */
function addressOf({ list, listEntry: { shortId, uuid, displayString } }: EntryInList) {
  if (voxnikIsOnMobile) return undefined;
  const entry = { listShortId: list.shortId, entryShortId: shortId ?? uuid, entryName: displayString };
  return untracked(() => getEntryHref({ ...entry, relativeToCurrentState: true }));
}

/** What somebody is doing with an entry. A card that is given another entry begins anew. */
const newUse = () => ({ edit: signal<'title' | 'overlay'>(), takesFiles: signal(false), returnsFocus: false });

/** An entry as a card. Hover buttons, editor, menu and drop zone exist only while they are in use. */
export function VoxnikBadge(props: VoxnikBadgeProps) {
  const { list, oneLine, checkboxPosition = 'fixed' } = props;
  const listEntry = useShownEntry(props.listEntry);
  const entry = { list, listEntry };
  const card = useRef<HTMLAnchorElement>(null);
  const contentId = useId();
  const [isHovered, setHovered] = useState(false);
  const use = useMemo(newUse, [listEntry.uuid]);
  const edit = use.edit.value;
  const href = useMemo(() => addressOf(entry), [list.shortId, listEntry.shortId, listEntry.displayString]);

  const selections = CollectionServiceSelectedEntries();
  const selectionKey = {
    listId: listEntry.listId,
    listEntryUuid: listEntry.uuid,
    isDeprecated: !!listEntry.deprecated_at,
  };
  const isSelecting = selections.isEntrySelectionModeActive(selectionKey);
  const listElements =
    CardSources().ofList(listEntry.listId, props.listElements).elements$.getValue() ?? props.listElements ?? [];
  const taskData = getTaskData({ list, listElements });
  const mayUpdate = mayInList(list, 'updateListEntries');
  const imagePosition = oneLine && props.imagePosition === 'top' ? 'right' : (props.imagePosition ?? 'none');
  const filesElement = listElements.find(element => elementCategoryOf(element)?.name === 'Files');
  const picture = filesElement && imagePosition !== 'none' ? pictureOf(listEntry, filesElement) : undefined;

  const isSelected = selections.isListEntrySelected(selectionKey);
  const hasCheckbox = checkboxPosition === 'fixed' && !isSelecting;
  const content = { ...props, listEntry, listElements, picture, taskData: hasCheckbox ? taskData : null };
  const look = classNames(
    'voxnik-badge voxnik-card',
    oneLine && 'voxnik-badge--one-line',
    picture && `voxnik-badge-image-${imagePosition}`,
    listEntry.deprecated_at && 'voxnik-badge-for-deprecated-list-entry',
    !mayUpdate && 'voxnik-badge--read-only',
    edit && 'voxnik-badge--editing',
  );

  function startEdit(kind: typeof edit) {
    use.returnsFocus = !!card.current?.matches(':focus-visible');
    if (!edit) use.edit.value = kind;
  }
  useLayoutEffect(() => {
    if (!edit && use.returnsFocus && document.activeElement === document.body) card.current?.focus();
  }, [edit]);
  const editing = { ...entry, onEnd: () => (use.edit.value = undefined) };

  function onClick(event: MouseEvent) {
    const target = event.target as Element;
    // Otherwise Enter would stay with the clicked card while the arrow keys move the selection on.
    if (event.detail > 0 && !edit) target.closest<HTMLElement>(':focus')?.blur();
    if (event.defaultPrevented) return;
    const isOnControl = !!target.closest(OWN_CONTROLS) || !target.isConnected;
    if (href && !edit && !isSelecting && !isOnControl && didUserIntentToOpenContentInANewTab(event)) return;
    event.preventDefault();
    if (edit || isOnControl || (event.detail > 0 && didCursorMoveDuringLastClick())) return;
    if (isSelecting || event.altKey) selections.toggleListEntrySelected(selectionKey);
    else if (picture && target.closest('.voxnik-badge-image'))
      openPreview({ ...entry, file: picture, listElement: filesElement! }).catch(reportDialogFailure);
    else openEntry(entry, props);
  }

  /** Enter follows the link, except on the one selected card, where it is the list's key for editing the title. */
  function onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Enter' || event.target !== card.current || event.altKey) return;
    const isTheSelection =
      selections.isListEntrySelected(selectionKey) && selections.countSelectedListEntries(selectionKey) === 1;
    if (isTheSelection && mayUpdate && !isSelecting && !listEntry.deprecated_at) {
      event.preventDefault();
      startEdit('title');
    } else if (!href) card.current?.click();
  }

  const withMouse = !voxnikIsOnMobile && {
    onPointerEnter: () => setHovered(true),
    onPointerLeave: () => setHovered(false),
    onDragEnter: () => (use.takesFiles.value = true),
    onContextMenu(event: MouseEvent) {
      if (edit === 'title') return;
      event.preventDefault();
      startEdit('overlay');
    },
    'onvoxnik-badge-go-into-title-edit-mode': () => mayUpdate && startEdit('title'),
  };

  return (
    <>
      <a
        ref={card}
        class={classNames(
          look,
          isTaskDone(listEntry, taskData) && !edit && 'voxnik-badge-checked',
          isSelected && 'voxnik-badge-selected',
          edit === 'overlay' && 'voxnik-badge--lifted',
        )}
        href={edit ? undefined : href}
        role={isSelecting ? 'checkbox' : href ? undefined : 'link'}
        aria-labelledby={contentId}
        aria-checked={isSelecting ? isSelected : undefined}
        list-entry-uuid={listEntry.uuid}
        tabIndex={props.tabIndex ?? 0}
        draggable={false}
        onClick={onClick}
        onKeyDown={onKeyDown}
        {...(withMouse || touchFeedback(500))}
      >
        {props.prepend}
        {isSelecting && (
          <span class="voxnik-badge-selection-mark">{isSelected && <Icon name="vx vx-check-ios" />}</span>
        )}
        {mayUpdate && (use.takesFiles.value || edit) && <BadgeFileDrop {...entry} takesPaste={!!edit} />}
        <BadgeContent
          {...content}
          contentId={contentId}
          editor={edit === 'title' && <BadgeTitleEditor {...editing} />}
          hoverButtons={
            isHovered &&
            !edit && <BadgeHoverButtons entry={listEntry} onEdit={mayUpdate ? () => startEdit('overlay') : undefined} />
          }
        />
      </a>
      {edit === 'overlay' && (
        <VoxnikBadgeEditShadow
          {...editing}
          card={card.current!}
          drawCard={editor => (
            <div class={look}>
              <BadgeContent {...content} tabIndex={-1} editor={editor} />
            </div>
          )}
        />
      )}
    </>
  );
}
