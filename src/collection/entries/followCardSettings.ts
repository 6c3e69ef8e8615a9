import type { VoxnikBadgeProps } from '@/entries/card/VoxnikBadgeProps';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import type { ViewModel } from '../viewModel/ViewModel';

type BadgeConfig = Pick<VoxnikBadgeProps, 'imagePosition' | 'oneLine' | 'checkboxMode' | 'splitElementsFilter'> & {
  maxNumberOfElementsInBadge?: VoxnikBadgeProps['maxListElements'];
};

export interface CardBindings {
  /** Its settings override those of `badgeConfig`. */
  view?: ViewModel;
  badgeConfig?: BadgeConfig;
  showListName?: boolean;
  showOnlyTime?: VoxnikBadgeProps['showOnlyTime'];
  /** Returns false for fields that the card must not show. */
  splitElementsFilter?: VoxnikBadgeProps['splitElementsFilter'];
}

/** The props for all cards. They stay the same object until the cards must be drawn again. */
export function followCardSettings(scope: Scope, { view, badgeConfig, ...props }: CardBindings) {
  const { maxNumberOfElementsInBadge = 'MAX', ...config } = badgeConfig ?? {};
  const settings$ = new ObservableValue<Partial<VoxnikBadgeProps>>({
    maxListElements: maxNumberOfElementsInBadge,
    imagePosition: 'right',
    oneLine: true,
    showListName: props.showListName,
    showOnlyTime: props.showOnlyTime,
    splitElementsFilter: candidate =>
      props.splitElementsFilter?.(candidate) !== false && !elementCategoryOf(candidate.listElement)?.isStatic,
    ...config,
  });

  function takeFrom({ settings }: ViewModel) {
    const maxListElements = settings.maxNumberOfElementsInBadge ?? 'MAX';
    const imagePosition = settings.badgeImagePosition ?? 'right';
    const before = settings$.getValue();
    if (maxListElements === before.maxListElements && imagePosition === before.imagePosition) return;
    settings$.setValue({ ...before, maxListElements, imagePosition });
  }
  if (view) {
    takeFrom(view);
    scope.add(view.onChange(() => takeFrom(view)));
  }
  return settings$;
}
