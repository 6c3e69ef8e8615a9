import { t } from '@/localization/t';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { SwipeButton } from '@/ui/drag/VoxnikUiSwipeMenu';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';

/**
 * An action that a relation adds to a card. With a mouse it is a row of the card's menu, on touch devices a button of
 * the swipe menu.
 */
export interface CardAction {
  icon: string;
  label: string;
  kind?: 'action' | 'destructive-action';
  run(): Promise<unknown>;
}

export const removalFrom = (field: { name: string }, run: CardAction['run']): CardAction => ({
  icon: 'vx vx-close',
  label: t('CONTROLS.REFERENCES.REMOVE_FROM_ELEMENT', { element: field.name }),
  run,
});

export const menuRowsOf = (actions: CardAction[]) => (close: () => Promise<boolean>) =>
  actions.map(({ icon, label, run }) => (
    <VoxnikUiListRow
      key={icon}
      icon={icon}
      title={label}
      onClick={() =>
        close()
          .then(isClosed => isClosed && run())
          .catch(reportDialogFailure)
      }
    />
  ));

export const swipeButtonsOf = (actions: CardAction[]) =>
  actions.length > 0 &&
  actions.map(({ run, ...button }) => (
    <SwipeButton key={button.icon} {...button} onClick={() => run().catch(reportDialogFailure)} />
  ));
