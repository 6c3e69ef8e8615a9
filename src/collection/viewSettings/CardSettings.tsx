/*
 * Draws the controls for how many values a card shows and where its image sits. Both read the
 * view's settings while rendering, fall back to a default where nothing is stored, and write
 * through `extendSettings`. That changes the working copy at once but stores nothing, so whoever
 * shows these controls must also see to saving the view.
 */
import type { ImagePosition } from '@/entries/card/VoxnikBadgeProps';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { CollectionService } from '@/shell/services';
import { VoxnikUiSlider } from '@/ui/controls/VoxnikUiSlider';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import type { ViewModel } from '../viewModel/ViewModel';
import { viewSettingsContainerKey } from './viewSettingsContainerKey';

interface SizeProps {
  view: ViewModel;
  /** How many values a card can show. By default the open list's fields that are not static. */
  numberOfValidBadgeElements?: number;
  /** Used while the view has stored no number. */
  defaultSize?: number | 'MAX';
}

interface ImageProps {
  view: ViewModel;
  /** The positions to offer. By default all. */
  imagePositions?: ImagePosition[];
  /**
   * Used while the view has stored no position. If this is left out too, "right" applies.
   */
  defaultImagePosition?: ImagePosition;
}

export type CardSettingsProps = SizeProps & ImageProps;

/**
 * A field without a category counts as well, since only a category that is marked static excludes
 * it.
 */
const countCardFields = () =>
  CollectionService()
    .getElements()
    .filter(element => !elementCategoryOf(element)?.isStatic).length;

/** The highest number is stored as "MAX", so that fields that are added later show too. */
export function VoxnikViewModusSettingsBadgeElements(props: SizeProps) {
  const { view, numberOfValidBadgeElements: most = countCardFields(), defaultSize = 'MAX' } = props;
  // A stored number may be higher than the number of fields, for example after some were deleted.
  // With 8 stored and 5 fields, the slider stands at 5, but the 8 stays stored until somebody
  // moves it.
  const stored = view.settings.maxNumberOfElementsInBadge ?? defaultSize;
  const label = t('VIEW_SETTINGS.BADGE_SIZE_LABEL');
  return (
    <VoxnikUiListSection header={label}>
      <VoxnikUiListRow
        title={
          <VoxnikUiSlider
            label={label}
            integer
            minValue={1}
            maxValue={most}
            readonly={most <= 1}
            value={stored === 'MAX' ? most : Math.min(stored, most)}
            onChange={size => view.extendSettings({ maxNumberOfElementsInBadge: size === most ? 'MAX' : size })}
          />
        }
      />
    </VoxnikUiListSection>
  );
}

/**
 * The order here is the order in which the options are offered. `value` is what gets stored, and
 * `name` completes the translation keys.
 */
const positions = [
  { value: 'none', name: 'NONE', icon: 'vx vx-image-none' },
  { value: 'left', name: 'LEFT', icon: 'vx vx-image-left' },
  { value: 'right', name: 'RIGHT', icon: 'vx vx-image-right' },
  { value: 'top', name: 'TOP', icon: 'vx vx-image-top' },
] as const;

type Position = (typeof positions)[number];

const titleOf = ({ name }: Position) => t(`VIEW_SETTINGS.BADGE_IMAGE_POSITION.${name}`);

export function VoxnikViewModusSettingsBadgeImagePosition(props: ImageProps) {
  const { view, imagePositions, defaultImagePosition = 'right' } = props;
  // Without `imagePositions`, every position is kept. An empty array would leave no option to
  // select, so it must name at least one.
  const options = positions.filter(({ value }) => imagePositions?.includes(value) ?? true);
  const stored = view.settings.badgeImagePosition ?? defaultImagePosition;
  // A stored position that is not offered here falls back to the first option in the order of
  // `positions`. With "top" stored and only "right" and "left" offered, "left" is shown as
  // selected, and "top" stays stored until somebody chooses.
  const selected = options.find(({ value }) => value === stored) ?? options[0]!;
  const title = t('VIEW_SETTINGS.BADGE_IMAGE_POSITION.LABEL');
  const open = () =>
    VoxnikUiSelectDialog<Position>({
      title,
      options,
      key: 'value',
      initialOption: selected,
      getTitleForOption: titleOf,
      getSubTitleForOption: ({ name }) => t(`VIEW_SETTINGS.BADGE_IMAGE_POSITION.${name}_INFO`),
      getIconClassNamesForOption: ({ icon }) => icon,
    });
  // A result without a choice passes undefined. `extendSettings` then drops the key, and the
  // default applies again.
  return (
    <DialogToggle
      mode="dropdown"
      showHeader
      containerKey={viewSettingsContainerKey}
      open={open}
      onResult={chosen => view.extendSettings({ badgeImagePosition: chosen?.value })}
    >
      {toggle => (
        <VoxnikUiListRow {...toggle} icon={selected.icon} title={title} right={titleOf(selected)} disclosure />
      )}
    </DialogToggle>
  );
}

/** The settings of every view that shows cards. */
export function CardSettings(props: CardSettingsProps) {
  // The slider brings its own section, whereas the image position is a bare row and needs one
  // around it.
  return (
    <>
      <VoxnikViewModusSettingsBadgeElements {...props} />
      <VoxnikUiListSection>
        <VoxnikViewModusSettingsBadgeImagePosition {...props} />
      </VoxnikUiListSection>
    </>
  );
}
