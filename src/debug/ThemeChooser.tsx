import { backgroundThemes } from '@/shared/constants/backgrounds';
import { ApiRestClient, BackgroundsService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';

const themes = {
  Light: backgroundThemes.LIGHT,
  'Light over a picture': backgroundThemes.LIGHT_TRANSPARENT,
  Dark: backgroundThemes.DARK,
  'Dark over a picture': backgroundThemes.DARK_TRANSPARENT,
  'Light grid': backgroundThemes.TRON,
  'Digital rain': backgroundThemes.MATRIX,
  Embers: backgroundThemes.IRON_MAN,
};

async function preview(theme: number) {
  const catalogue = await ApiRestClient()('GET backgrounds');
  const background = catalogue.find(each => each.theme === theme) ?? catalogue[0];
  if (background) BackgroundsService().previewAdminBackground({ ...background, theme });
}

/** Tries a theme on the catalogue's first background for it. The person's settings stay as they are. */
export function ThemeChooser() {
  const rows = () =>
    Object.entries(themes).map(([title, theme]) => (
      <Row
        key={theme}
        title={title}
        checked={theme === BackgroundsService().activeBackground$.getValue()?.theme}
        onClick={() => preview(theme).catch(reportDialogFailure)}
      />
    ));
  return (
    <VoxnikUiActionSheet title="Try a theme" rows={rows}>
      {toggle => <Button icon="vx vx-theme" label="Try a theme" {...toggle} />}
    </VoxnikUiActionSheet>
  );
}
