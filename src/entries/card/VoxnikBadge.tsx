import { untracked } from '@preact/signals';
import { useId, useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { getEntryHref } from '@/platform/url/routeTargets';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import { isVirtualOccurrence } from '@/shared/entries/isVirtualOccurrence';
import { useLatest } from '@/shell/components/useLatest';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import { openInNewTab } from '@/shell/dom/openInNewTab';
import { didCursorMoveDuringLastClick } from '@/shell/input/inputState';
import { didUserIntentToOpenContentInANewTab } from '@/shell/input/pointerEvents';
import { touchFeedback } from '@/shell/input/showTouchFeedback';
import { Scope } from '@/shell/Scope';
import { AuthenticationService } from '@/shell/services';
import { nextFrame } from '@/shell/timing/nextFrame';
import { useController } from '@/shell/useController';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { userDropTarget } from '@/ui/people/userDropTarget';
import { Icon } from '@/ui/icons/Icon';
import { mayInList } from '@/ui/permissions/mayInList';
import { EntryFileDrop } from '../EntryFileDrop';
import type { EntryInList } from '../EntryInterfaces';
import { VoxnikUiTaskCheckbox } from '../tasks/VoxnikUiTaskCheckbox';
import { assignUser } from './assignUser';
import { BadgeContent } from './BadgeContent';
import { BadgeHoverButtons } from './BadgeHoverButtons';
import { BadgeTitleEditor } from './BadgeTitleEditor';
import { createBadge, type BadgeEdit } from './createBadge';
import { SizeNotice } from './SizeNotice';
import { subentriesFilterOf } from './subentriesFilterOf';
import { tintingLabelOf } from './tintingLabelOf';
import { VoxnikBadgeEditShadow } from './VoxnikBadgeEditShadow';
import type { VoxnikBadgeProps } from './VoxnikBadgeProps';
import './VoxnikBadge.css';

/** The mark of an unsaved change stands among the buttons, but does nothing by itself. */
const OWN_CONTROLS =
  '.voxnik-badge-checkbox, .voxnik-badge-hover-buttons > :not(.voxnik-badge-synchronization-indicator)';

/**
 * For "open in a new tab". Read untracked, since following the route would draw every card again when a task is opened.
 */
function addressOf({ list, listEntry: { shortId, uuid, displayString } }: EntryInList) {
  if (voxnikIsOnMobile) return undefined;
  const entry = { listShortId: list.shortId, entryShortId: shortId ?? uuid, entryName: displayString };
  return untracked(() => getEntryHref({ ...entry, relativeToCurrentState: true }));
}

/**
 * An entry as a card. A click anywhere on it opens the entry, but only the title is a link and takes the focus, because
 * a link must not contain buttons. Hover buttons, editor, menu and drop zone exist only while they are in use.
 */
export function VoxnikBadge(props: VoxnikBadgeProps) {
  const { oneLine, checkboxPosition = 'fixed' } = props;
  const entryKey = `${props.listEntry.listId} ${props.listEntry.uuid}`;
  const badge = useController(createBadge, useLatest(props), entryKey);
  const { list, listEntry, listElements, taskData, picture, imagePosition, ...state } = badge.shown();
  const { mayUpdate, isSelecting, isSelected } = state;
  const entry = { list, listEntry };
  const edit = badge.edit$.getValue();
  const titleEdit = badge.titleEdit$.getValue();
  const card = useRef<HTMLDivElement>(null);
  const link = useRef<HTMLAnchorElement>(null);
  const contentId = useId();
  const [isHovered, setHovered] = useState(false);
  const href = useMemo(
    () => (props.parentListElement || !state.isStored ? undefined : addressOf(entry)),
    [list.shortId, entryKey, listEntry.shortId, listEntry.displayString],
  );

  const hasCheckbox = checkboxPosition === 'fixed' && !isSelecting;
  const content = {
    ...props,
    listEntry,
    listElements,
    picture,
    mayUpdate,
    taskData: hasCheckbox ? taskData : null,
    showOnlyTime: typeof props.showOnlyTime === 'function' ? props.showOnlyTime(listEntry) : props.showOnlyTime,
  };
  const label = tintingLabelOf(entry, listElements);
  const style = label && { '--label': label.colorHex };
  const look = classNames(
    'voxnik-badge voxnik-card',
    oneLine && 'voxnik-badge--one-line',
    picture && `voxnik-badge-image-${imagePosition}`,
    listEntry.deprecated_at && 'voxnik-badge-for-deprecated-list-entry',
    label && `voxnik-badge--colorful voxnik-badge--colorful--${label.id}`,
    isVirtualOccurrence(listEntry) && 'voxnik-badge-virtual-occurrence',
    !mayUpdate && 'voxnik-badge--read-only',
    isTaskDone(listEntry, taskData) && 'voxnik-badge-checked',
    edit && 'voxnik-badge--editing',
  );

  const focusReturnsTo = useRef<string | null>(null);
  function startEdit(kind: BadgeEdit) {
    if (!edit) focusReturnsTo.current = link.current?.matches(':focus-visible') ? entryKey : null;
    badge.startEdit(kind);
  }
  useLayoutEffect(() => {
    if (edit || focusReturnsTo.current !== entryKey) return undefined;
    // The edit may have ended because the focus is on its way elsewhere. On a slow device, people may also have gone on
    // in another card before the frame comes.
    const returning = new Scope();
    const callOff = () => returning.destroy();
    returning.add(listen(window, ['focusin', 'pointerdown'], callOff, { capture: true }));
    returning.add(
      nextFrame(() => {
        callOff();
        if (document.activeElement === document.body) link.current?.focus();
      }),
    );
    return callOff;
  }, [edit]);

  function onClick(event: MouseEvent) {
    const target = event.target as Element;
    // A clicked card must not keep the focus: Enter would go on opening it after the arrow keys have selected another.
    if (event.detail > 0 && !edit) target.closest<HTMLElement>(':focus')?.blur();
    if (event.defaultPrevented) return;
    const isOnControl = !!target.closest(OWN_CONTROLS) || !target.isConnected;
    if (href && !edit && !isSelecting && !isOnControl && didUserIntentToOpenContentInANewTab(event)) {
      if (!link.current?.contains(target)) openInNewTab(href);
      return;
    }
    event.preventDefault();
    if (edit || isOnControl || (event.detail > 0 && didCursorMoveDuringLastClick())) return;
    badge.press({ selects: event.altKey, isOnPicture: !!target.closest('.voxnik-badge-image') });
  }

  function onLinkKey(event: KeyboardEvent) {
    if (event.key !== 'Enter' || event.altKey) return;
    if (badge.isEditedByEnter()) {
      event.preventDefault();
      startEdit('title');
    } else if (!href) link.current?.click();
  }

  const withMouse = !voxnikIsOnMobile && {
    onPointerEnter: () => setHovered(true),
    onPointerLeave: () => setHovered(false),
    onDragEnter: () => badge.takesFiles$.setValue(true),
    onContextMenu(event: MouseEvent) {
      // The menu's other rows are for members. Where none is left, the browser opens its own menu.
      const hasRows = mayInList(list, 'getListEntries') || subentriesFilterOf(listEntry);
      if (edit === 'title' || AuthenticationService().isGuest() || !hasRows) return;
      event.preventDefault();
      startEdit('overlay');
    },
    ...userDropTarget(user => assignUser(entry, user.id).catch(reportDialogFailure)),
    'onvoxnik-badge-go-into-title-edit-mode': () => startEdit('title'),
  };

  return (
    <>
      <div
        ref={card}
        class={classNames(
          look,
          isSelected && 'voxnik-badge-selected',
          mayUpdate && !listEntry.deprecated_at && 'voxnik-user-dnd-target',
          edit === 'overlay' && 'voxnik-badge--lifted',
        )}
        {...{ 'list-entry-uuid': listEntry.uuid }}
        style={style}
        onClick={onClick}
        {...(withMouse || touchFeedback(500))}
      >
        {props.prepend && <span class="voxnik-badge-prepend">{props.prepend}</span>}
        {isSelecting && (
          <span class="voxnik-badge-selection-mark">{isSelected && <Icon name="vx vx-check-ios" />}</span>
        )}
        {mayUpdate && (badge.takesFiles$.getValue() || edit) && (
          <EntryFileDrop {...entry} showInToast takesPaste={() => !!edit} />
        )}
        <BadgeContent
          {...content}
          contentId={contentId}
          link={{
            ref: link,
            href,
            role: isSelecting ? 'checkbox' : href ? undefined : 'link',
            'aria-labelledby': contentId,
            'aria-checked': isSelecting ? isSelected : undefined,
            tabIndex: props.tabIndex ?? 0,
            draggable: false,
            onKeyDown: onLinkKey,
          }}
          typedTitle={edit ? undefined : titleEdit?.text$.getValue()}
          editor={edit === 'title' && <BadgeTitleEditor edit={titleEdit!} onBlur={titleEdit!.end} />}
          hoverButtons={
            isHovered &&
            !edit && (
              <BadgeHoverButtons
                key={entryKey}
                entry={listEntry}
                card={card}
                onLeave={() => setHovered(false)}
                left={
                  taskData &&
                  checkboxPosition === 'hover' &&
                  !isSelecting && (
                    <VoxnikUiTaskCheckbox
                      {...{ ...entry, taskData }}
                      reorderOnCheck={props.checkboxMode === 'reorder'}
                      tabIndex={-1}
                      disabled={!mayUpdate}
                    />
                  )
                }
                right={props.hoverButtonsRight}
                onEdit={mayUpdate ? () => startEdit('overlay') : undefined}
              />
            )
          }
        />
      </div>
      {props.onRendered && <SizeNotice key={entryKey} {...{ card, listEntry }} onRendered={props.onRendered} />}
      {edit === 'overlay' && (
        <VoxnikBadgeEditShadow
          {...entry}
          edit={titleEdit!}
          card={card.current!}
          actionRows={props.actionRows}
          drawCard={editor => (
            <div class={look} style={style}>
              <BadgeContent {...content} tabIndex={-1} editor={editor} />
            </div>
          )}
        />
      )}
    </>
  );
}
