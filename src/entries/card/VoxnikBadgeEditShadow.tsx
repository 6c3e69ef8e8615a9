import { createPortal, type ComponentChildren } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { useKeys } from '@/shell/input/useKeys';
import { listen } from '@/shell/dom/listen';
import { keepTabInside } from '@/ui/dialogs/view/useDialogFocus';
import { IsInMenu } from '@/ui/lists/IsInMenu';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { mayInList } from '@/ui/permissions/mayInList';
import type { EntryInList } from '../EntryInterfaces';
import { BadgeActions } from './BadgeActions';
import { BadgeTitleEditor } from './BadgeTitleEditor';
import type { TitleEdit } from './createTitleEdit';
import { placeActions, placeLiftedCard } from './editShadowPlacement';
import type { VoxnikBadgeProps } from './VoxnikBadgeProps';
import './VoxnikBadgeEditShadow.css';

interface Props extends EntryInList {
  edit: TitleEdit;
  card: HTMLElement;
  /** Draws the card again, with this in place of its title. */
  drawCard(editor: ComponentChildren): ComponentChildren;
  actionRows: VoxnikBadgeProps['actionRows'];
}

const block = 'voxnik-badge-edit-shadow';
const screenSize = () => ({ width: innerWidth, height: innerHeight });
const inPixels = (place: Record<string, number>) =>
  Object.fromEntries(Object.entries(place).map(([side, value]) => [side, `${value}px`]));

/**
 * Dims the page and shows a copy of the card above it. Its title can be edited there, and its actions are listed beside
 * it.
 */
export function VoxnikBadgeEditShadow(props: Props) {
  const { list, listEntry, edit, card, drawCard } = props;
  const [{ left, top, width }] = useState(() => placeLiftedCard(card.getBoundingClientRect(), screenSize()));
  const lifted = useRef<HTMLDivElement>(null);
  const actions = useRef<HTMLDivElement>(null);
  const isPressOnShadow = useRef(false);
  const titleField = () => lifted.current?.querySelector<HTMLElement>('[contenteditable]');
  const focusActions = () => actions.current?.querySelector<HTMLElement>('[role=menuitem]')?.focus();

  useKeys({
    onKey(event) {
      const isLetter = event.key.length === 1 && event.key !== ' ' && !event.ctrlKey && !event.metaKey;
      if (event.key === 'Escape') edit.cancel();
      else if (isLetter || event.key === 'Backspace') titleField()?.focus();
    },
  });

  useLayoutEffect(() => {
    // The card grows with its title.
    const sizes = new ResizeObserver(() => {
      const [cardBox, actionsBox] = [lifted.current!.getBoundingClientRect(), actions.current!.getBoundingClientRect()];
      Object.assign(actions.current!.style, inPixels(placeActions(cardBox, actionsBox, screenSize())));
    });
    sizes.observe(lifted.current!);
    sizes.observe(actions.current!);
    if (!titleField()) focusActions();
    const stopListening = listen(window, 'resize', () => void edit.end());
    return () => {
      sizes.disconnect();
      stopListening();
    };
  }, []);

  return createPortal(
    <div
      class={block}
      role="dialog"
      aria-modal
      aria-label={t('DETAILS_VIEW.ACTIONS.HEADING')}
      keep-entry-details-open-on-click=""
      onKeyDown={event => keepTabInside(event, event.currentTarget)}
      onMouseDown={event => (isPressOnShadow.current = event.target === event.currentTarget)}
      onClick={event => isPressOnShadow.current && event.target === event.currentTarget && edit.end()}
      onContextMenu={event => {
        if (titleField()?.contains(event.target as Node)) return;
        event.preventDefault();
        if (isPressOnShadow.current) void edit.end();
      }}
    >
      <div ref={lifted} class={`${block}__badge-container`} style={inPixels({ left, top, width })}>
        {drawCard(mayInList(list, 'updateListEntries') && <BadgeTitleEditor edit={edit} />)}
      </div>
      <div ref={actions} class={`${block}__controls-list voxnik-raised voxnik-ui-plain`}>
        <VoxnikUiList role="menu" arrowNavigation>
          <IsInMenu.Provider value>
            {props.actionRows?.(edit.end)}
            <BadgeActions list={list} listEntry={listEntry} close={edit.end} />
          </IsInMenu.Provider>
        </VoxnikUiList>
      </div>
    </div>,
    document.body,
  );
}
