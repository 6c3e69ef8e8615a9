import { type CardAction, menuRowsOf, swipeButtonsOf } from '@/controls/references/CardAction';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';

/** For a panel beside a map: its cards can also be connected from their menu and by a swipe, without dragging. */
export function connectingCards(connect: (entry: Entry) => unknown) {
  const actionsOf = (entry: Entry): CardAction[] => [
    { icon: 'vx vx-connected', label: t('BUTTONS.CONNECT'), run: async () => connect(entry) },
  ];
  return {
    cardOf: (entry: Entry) => ({ actionRows: menuRowsOf(actionsOf(entry)) }),
    swipeMenuOf: (entry: Entry) => <VoxnikUiSwipeMenu right={swipeButtonsOf(actionsOf(entry))} />,
  };
}
