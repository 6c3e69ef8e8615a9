import { voxnikIsOnMobile } from '@/shell/device/device';

const getMinHeightForBadge = () => (voxnikIsOnMobile ? 46 : 34);

/** The wrapper is the card's row in a column: the class "voxnik-badge-wrapper" gives it the room around the card. */
export const VoxnikBadgeUtils = { getMinHeightForBadge, getMinHeightForWrapper: () => getMinHeightForBadge() + 4 };
