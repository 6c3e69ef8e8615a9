import { useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import type { ListChanges } from '@/shared/requests/listRequests';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { loader } from '@/shell/loader';
import { Button } from '@/ui/buttons/Button';
import { colorName } from '@/ui/colors/colorName';
import { VoxnikUiColorSelectDialog } from '@/ui/colors/VoxnikUiColorSelectDialog';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import './ListIconSection.css';

const ListIconSearchDialog = lazyDialog(
  loader(() => import('./ListIconSearchDialog')),
  module => module.ListIconSearchDialog,
);

const presets = [
  { key: 'VACATION', icon: 'fa fa-plane' },
  { key: 'NATURE', icon: 'fa fa-tree' },
  { key: 'EDUCATION', icon: 'fa fa-graduation-cap' },
  { key: 'LAW', icon: 'fa fa-gavel' },
  { key: 'HEALTH', icon: 'fa fa-heart' },
  { key: 'SCIENCE', icon: 'fa fa-flask' },
] as const;

/** As many as fit in one line. The others are found under "More". */
const TILES_ON_A_PHONE = 6;

interface Props {
  list: List;
  update(changes: ListChanges): Promise<unknown>;
}

function ColorRow({
  list,
  update,
  field,
  title,
}: Props & { field: 'iconColor' | 'iconBackgroundColor'; title: string }) {
  const color = list[field];
  const swatch = color && (
    <span class="voxnik-list-icon-swatch" style={{ backgroundColor: color }} role="img" aria-label={colorName(color)} />
  );
  return (
    <DialogToggle
      open={() => VoxnikUiColorSelectDialog({ nullable: true, extendedPicker: true, initialColor: color })}
      onResult={chosen => update({ [field]: chosen?.colorHex ?? null })}
    >
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          title={title}
          right={<span voxnik-ui-dialog-toggle-anchor="">{swatch || t('NO_SELECTION')}</span>}
          disclosure
        />
      )}
    </DialogToggle>
  );
}

export function ListIconSection({ list, update, containerKey }: Props & { containerKey: string }) {
  const current = list.iconClassNames?.trim() || null;
  // A custom icon keeps its tile when a preset is chosen, so that the choice can be taken back.
  const custom = useRef<string>(null);
  if (current && !presets.some(({ icon }) => icon === current)) custom.current = current;
  const tiles = [
    { key: 'NONE', icon: null },
    ...(custom.current ? [{ key: 'CUSTOM', icon: custom.current } as const] : []),
    ...presets,
  ] as const;
  const heading = t('LIST_SETTINGS_DIALOG.ICON.HEADING');

  return (
    <VoxnikUiListSection header={heading} footer={t('LIST_SETTINGS_DIALOG.ICON.DESCRIPTION')}>
      <ColorRow {...{ list, update }} field="iconColor" title={t('LIST_SETTINGS_DIALOG.ICON.ICON_COLOR')} />
      <ColorRow
        {...{ list, update }}
        field="iconBackgroundColor"
        title={t('LIST_SETTINGS_DIALOG.ICON.ICON_BG_COLOR')}
      />
      <VoxnikUiListRow
        multiline
        right={
          <DialogToggle
            containerKey={containerKey}
            open={ListIconSearchDialog}
            onResult={icon => icon && update({ iconClassNames: icon.className })}
          >
            {toggle => <Button {...toggle}>{t('MORE')}</Button>}
          </DialogToggle>
        }
        title={
          <span class="voxnik-list-icon-tiles" role="group" aria-label={heading}>
            {tiles.slice(0, voxnikIsOnMobilePhone ? TILES_ON_A_PHONE : undefined).map(({ key, icon }) => (
              <button
                key={key}
                type="button"
                title={t(`LIST_SETTINGS_DIALOG.ICONS.${key}`)}
                aria-label={t(`LIST_SETTINGS_DIALOG.ICONS.${key}`)}
                aria-pressed={icon === current}
                onClick={() => void update({ iconClassNames: icon }).catch(reportDialogFailure)}
              >
                <VoxnikListIcon list={{ ...list, id: undefined, iconClassNames: icon }} />
              </button>
            ))}
          </span>
        }
      />
    </VoxnikUiListSection>
  );
}
