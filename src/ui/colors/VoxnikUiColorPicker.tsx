import { useLayoutEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { categoryColors, type CategoryColor } from '@/shared/constants/categoryColors';
import { useDialogToggle } from '../dialogs/useDialogToggle';
import { Icon } from '../icons/Icon';
import { colorName } from './colorName';
import { VoxnikUiColorSelectDialog } from './VoxnikUiColorSelectDialog';

export interface VoxnikUiColorPickerProps {
  /** When this changes, the picker shows it. Until then it shows the person's last choice. */
  initialColor?: string | null;
  onChange(color: CategoryColor): unknown;
}

/** A blob of colour that opens the palette. */
export function VoxnikUiColorPicker({ initialColor, onChange }: VoxnikUiColorPickerProps) {
  const given = initialColor || categoryColors[0]!.colorHex;
  const [colorHex, setColorHex] = useState(given);
  useLayoutEffect(() => setColorHex(given), [given]);
  const toggle = useDialogToggle({
    open: () => VoxnikUiColorSelectDialog({ initialColor: colorHex }),
    onResult(color) {
      if (!color) return;
      setColorHex(color.colorHex);
      return onChange(color);
    },
  });

  return (
    <button
      type="button"
      class="voxnik-ui-color-blob voxnik-ui-color-picker"
      style={{ '--blob': colorHex }}
      aria-label={`${t('COLOR_PICKER_HEADER')}: ${colorName(colorHex)}`}
      {...toggle.props}
    >
      <Icon name="vx vx-arrow-open" />
    </button>
  );
}
