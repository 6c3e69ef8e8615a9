import { voxnikIsOnMobile } from '@/shell/device';
import type { Scope } from '@/shell/Scope';
import { EntryComponents, EntryService } from '@/shell/services';
import { CardSources, createCardSources } from './card/CardSources';
import { VoxnikBadge } from './card/VoxnikBadge';
import { VoxnikUiBadgeSwipeMenu } from './card/VoxnikUiBadgeSwipeMenu';
import { createEntryService } from './createEntryService';

const getMinHeightForBadge = () => (voxnikIsOnMobile ? 46 : 34);
const VoxnikBadgeUtils = { getMinHeightForBadge, getMinHeightForWrapper: () => getMinHeightForBadge() + 4 };

export function provideEntries(scope: Scope): void {
  CardSources.provide(() => createCardSources(scope));
  EntryService.provide(createEntryService);
  EntryComponents.provide(() => ({ VoxnikBadge, VoxnikUiBadgeSwipeMenu, VoxnikBadgeUtils }));
}
