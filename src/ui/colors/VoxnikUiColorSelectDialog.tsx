import { useLayoutEffect, useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { categoryColors, type CategoryColor } from '@/shared/constants/categoryColors';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { createDialog, type DialogOpener } from '../dialogs/createDialog';
import { DialogContent } from '../dialogs/DialogContent';
import { DialogFooter } from '../dialogs/DialogFooter';
import type { DialogHandle } from '../dialogs/DialogHandle';
import { VoxnikUiList } from '../lists/VoxnikUiList';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import { colorName } from './colorName';
import './colors.css';

export interface ColorSelectOptions {
  /** Offers a row for no colour, whose result is null. */
  nullable?: boolean;
  extendedPicker?: boolean;
  /** The colour in use, which is marked. */
  initialColor?: string | null;
}

const COLUMNS = 5;
const steps: Record<string, number | undefined> = {
  ArrowLeft: -1,
  ArrowRight: 1,
  ArrowUp: -COLUMNS,
  ArrowDown: COLUMNS,
};

function Palette({ dialog, options }: { dialog: DialogHandle<CategoryColor | null>; options: ColorSelectOptions }) {
  const grid = useRef<HTMLDivElement>(null);
  const colors = categoryColors.filter(color => options.extendedPicker || !color.showOnlyInExtendedPicker);
  const current = colors.findIndex(color => color.colorHex === options.initialColor?.toLowerCase());
  const first = Math.max(current, 0);
  const focus = (index: number) => (grid.current!.children[index] as HTMLElement).focus({ preventScroll: true });
  useLayoutEffect(() => void (voxnikIsOnMobile || focus(first)), []);
  // A second click on the toggle submits the dialog without a choice, which would otherwise clear the colour.
  dialog.setCloseHandler(({ reject }) => reject());

  function moveFrom(index: number, event: KeyboardEvent) {
    const step = steps[event.key];
    if (!step) return;
    event.preventDefault();
    focus((index + step + colors.length) % colors.length);
  }

  return (
    <>
      <DialogContent padded>
        <div
          ref={grid}
          class="voxnik-ui-color-select__container"
          style={{ '--columns': COLUMNS }}
          role="listbox"
          aria-label={t('COLOR_PICKER_HEADER')}
        >
          {colors.map((color, index) => (
            <button
              key={color.colorHex}
              type="button"
              class="voxnik-ui-color-blob voxnik-ui-color-select__blob"
              style={{ '--blob': color.colorHex }}
              role="option"
              aria-selected={index === current}
              aria-label={colorName(color.colorHex)}
              title={colorName(color.colorHex)}
              tabIndex={index === first ? 0 : -1}
              onKeyDown={event => moveFrom(index, event)}
              onClick={() => void dialog.submitWith(color)}
            />
          ))}
        </div>
      </DialogContent>
      {options.nullable && (
        <DialogFooter>
          <VoxnikUiList>
            <VoxnikUiListRow
              kind="action"
              icon="vx vx-close"
              title={t('COLOR_PICKER_CLEAR')}
              onClick={() => void dialog.submitWith(null)}
            />
          </VoxnikUiList>
        </DialogFooter>
      )}
    </>
  );
}

export function VoxnikUiColorSelectDialog(options: ColorSelectOptions = {}): DialogOpener<CategoryColor | null> {
  return createDialog<CategoryColor | null>({
    mode: 'dropdown',
    title: t('COLOR_PICKER_HEADER'),
    dialogClassNames: ['voxnik-ui-color-select'],
    body: ({ dialog }) => <Palette dialog={dialog} options={options} />,
  });
}
