import type { ComponentChildren, RefObject } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { listen } from '@/shell/dom/listen';
import { didCursorMoveDuringLastClick } from '@/shell/input/inputState';
import { VoxnikStore } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  entry: Entry;
  card: RefObject<Element | null>;
  /** The mouse is elsewhere. */
  onLeave(): void;
  onEdit?(): void;
  left?: ComponentChildren;
  right?: ComponentChildren;
}

/** In ms. A change that is saved sooner gets no "not saved yet" icon. */
const SHORT_WAIT = 1000;

function useIsActionQueued({ listId, uuid }: Entry): boolean {
  const ask = () => VoxnikStore().isActionQueuedFor({ resource: 'LIST_ENTRY', identifiers: { listId, uuid } });
  const [isQueued, setQueued] = useState(ask);
  useLayoutEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = VoxnikStore().onQueueChange(() => {
      clearTimeout(timer);
      if (ask()) timer = setTimeout(() => setQueued(true), SHORT_WAIT);
      else setQueued(false);
    });
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, []);
  return isQueued;
}

/** Drawn only for the card under the mouse, so that no other card has to watch the queue of unsaved changes. */
export function BadgeHoverButtons({ entry, card, onLeave, onEdit, left, right }: Props) {
  const isQueued = useIsActionQueued(entry);
  // A card that is put elsewhere in the document, as by a tick, gets no event when that takes it from under the mouse.
  useLayoutEffect(
    () => listen(document, 'pointerover', ({ target }) => card.current?.contains(target as Node) || onLeave()),
    [],
  );
  return (
    <span class="voxnik-badge-hover-buttons">
      {left}
      {isQueued && (
        <Icon
          name="vx vx-upload"
          class="voxnik-badge-synchronization-indicator"
          label={t('ENTRY_BADGE.SYNCHRONIZATION_INFO')}
        />
      )}
      {onEdit && (
        <Button
          class="voxnik-badge-element-heading-inline-edit-trigger"
          icon="vx vx-options3"
          label={t('DETAILS_VIEW.ACTIONS.HEADING')}
          tabIndex={-1}
          onClick={() => didCursorMoveDuringLastClick() || onEdit()}
        />
      )}
      {right}
    </span>
  );
}
