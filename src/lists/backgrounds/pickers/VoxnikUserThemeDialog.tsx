import { t } from '@/localization/t';
import type { Background } from '@/shared/records/list';
import { useController } from '@/shell/useController';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { areTransparentThemesSupported } from '../themes';
import { AwaitedBackgrounds } from './AwaitedBackgrounds';
import { BackgroundTile, BackgroundTiles } from './BackgroundTiles';
import { createUserTheme } from './createUserTheme';
import { OwnBackgrounds } from './OwnBackgrounds';

function UserTheme() {
  const c = useController(createUserTheme);
  const { picker } = c;
  const tiles = (header: string, backgrounds: Background[]) =>
    backgrounds.length > 0 && (
      <BackgroundTiles header={header}>
        {backgrounds.map(each => (
          <BackgroundTile
            key={each.id}
            background={each}
            isChosen={c.isChosen(each)}
            onChoose={id => c.isChosen(each) || picker.choose(id)}
          />
        ))}
      </BackgroundTiles>
    );

  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          <VoxnikUiListRow
            tag="label"
            title={t('BACKGROUNDS.DARK_MODE')}
            right={<VoxnikUiSwitch value={c.isDark()} onChange={c.setDark} />}
          />
          <VoxnikUiListRow
            tag="label"
            title={t('BACKGROUNDS.ITEM_STYLES.TRANSPARENT')}
            subTitle={!areTransparentThemesSupported() && t('BACKGROUNDS.TRANSPARENCY_NOT_SUPPORTED')}
            right={<VoxnikUiSwitch value={c.isTransparent()} onChange={c.setTransparent} />}
          />
        </VoxnikUiListSection>
        {picker.backgrounds$.getValue() ? (
          <>
            {tiles(t('BACKGROUNDS.DIALOG.TITLE'), c.backgrounds())}
            {tiles(t('BACKGROUNDS.TYPES.ADMIN_THEMES'), c.themes())}
            <OwnBackgrounds picker={picker} />
          </>
        ) : (
          <AwaitedBackgrounds picker={picker} />
        )}
      </VoxnikUiList>
    </DialogContent>
  );
}

export const VoxnikUserThemeDialog = () =>
  createDialog({ title: t('PROFILE.TABS.THEME'), isForm: false, body: UserTheme });
