import type { TextKey } from '@/shared/texts/TextKey';
import type { ImagePosition } from '@/entries/card/VoxnikBadgeProps';

export interface BadgeLayout {
  translateId: TextKey;
  className: string;
  /** The height of a card, in px. */
  height: number;
  /** In px. A row holds as many cards as fit at this width, and stretches them. */
  minWidth: number;
  imagePosition: ImagePosition;
  maxListElements: number | 'MAX';
}

const small = { minWidth: 200, maxListElements: 3 } as const;

const smallBadgeLayoutWithoutImage: BadgeLayout = {
  ...small,
  translateId: 'BADGE_VIEW.LAYOUTS.SMALL_WITHOUT_IMAGE',
  className: 'voxnik-badge-grid__card--small',
  height: 64,
  imagePosition: 'none',
};
const smallBadgeLayoutWithImage: BadgeLayout = {
  ...small,
  translateId: 'BADGE_VIEW.LAYOUTS.SMALL_WITH_IMAGE',
  className: 'voxnik-badge-grid__card--small',
  height: 92,
  imagePosition: 'left',
};
const smallBadgeLayoutDynamicImage: BadgeLayout = {
  ...small,
  translateId: 'BADGE_VIEW.LAYOUTS.SMALL_WITH_WHOLE_IMAGE',
  className: 'voxnik-badge-grid__card--whole-image',
  height: 220,
  imagePosition: 'top',
};
export const mediumBadgeLayout: BadgeLayout = {
  translateId: 'BADGE_VIEW.LAYOUTS.MEDIUM',
  className: 'voxnik-badge-grid__card--medium',
  height: 220,
  minWidth: 240,
  imagePosition: 'top',
  maxListElements: 6,
};
const largeBadgeLayout: BadgeLayout = {
  translateId: 'BADGE_VIEW.LAYOUTS.LARGE',
  className: 'voxnik-badge-grid__card--large',
  height: 340,
  minWidth: 340,
  imagePosition: 'top',
  maxListElements: 'MAX',
};

export const LAYOUT_OPTIONS = [
  smallBadgeLayoutWithoutImage,
  smallBadgeLayoutWithImage,
  smallBadgeLayoutDynamicImage,
  mediumBadgeLayout,
  largeBadgeLayout,
];

/** Between two cards, and between two rows. */
export const CARD_GAP = 15;
