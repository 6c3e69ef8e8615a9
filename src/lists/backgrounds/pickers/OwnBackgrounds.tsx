import { t } from '@/localization/t';
import { backgroundStyles } from '@/shared/constants/backgrounds';
import type { Background } from '@/shared/records/list';
import type { TextKey } from '@/shared/texts/TextKey';
import { Button } from '@/ui/buttons/Button';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiFileUploadActionSheet } from '@/ui/files/VoxnikUiFileUploadActionSheet';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { getThemeFromSettings, isDarkBackground, isTransparentBackground, type ThemeFlags } from '../themes';
import { BackgroundTile, BackgroundTiles } from './BackgroundTiles';
import type { BackgroundPicker } from './createBackgroundPicker';

interface OwnBackgroundsProps {
  picker: BackgroundPicker;
  /** Lets people set brightness and transparency for each picture, where no switches set them for all. */
  editsTheme?: boolean;
}

function EditBackground({ picker, editsTheme, background }: OwnBackgroundsProps & { background: Background }) {
  const choice = (text: TextKey, changes: Parameters<BackgroundPicker['edit']>[1], checked: boolean) => (
    <VoxnikUiListRow
      title={t(text)}
      checked={checked}
      onClick={() => picker.edit(background, changes).catch(reportDialogFailure)}
    />
  );
  const styleChoice = (name: keyof typeof backgroundStyles) => {
    const style = backgroundStyles[name];
    return choice(`BACKGROUNDS.DISPLAY_TYPES.${name}`, { style }, style === background.style);
  };
  const flags = { dark: isDarkBackground(background), transparent: isTransparentBackground(background) };
  const themeChoice = (text: TextKey, flag: ThemeFlags) => {
    const theme = getThemeFromSettings({ ...flags, ...flag });
    return choice(text, { theme }, theme === getThemeFromSettings(flags));
  };

  return (
    <DialogContent>
      <VoxnikUiList arrowNavigation>
        <VoxnikUiListSection header={t('BACKGROUNDS.EDIT.DISPLAY_TYPE')}>
          {styleChoice('COVER')}
          {styleChoice('TILE')}
        </VoxnikUiListSection>
        {editsTheme && (
          <>
            <VoxnikUiListSection header={t('BACKGROUNDS.EDIT.THEME_TYPE')}>
              {themeChoice('BACKGROUNDS.THEME_TYPES.LIGHT', { dark: false })}
              {themeChoice('BACKGROUNDS.THEME_TYPES.DARK', { dark: true })}
            </VoxnikUiListSection>
            <VoxnikUiListSection header={t('BACKGROUNDS.EDIT.ITEM_STYLE')}>
              {themeChoice('BACKGROUNDS.ITEM_STYLES.REGULAR', { transparent: false })}
              {themeChoice('BACKGROUNDS.ITEM_STYLES.TRANSPARENT', { transparent: true })}
            </VoxnikUiListSection>
          </>
        )}
        <VoxnikUiListSection>
          <VoxnikUiListRow
            kind="destructive-action"
            icon="vx vx-delete"
            title={t('BUTTONS.DELETE')}
            onClick={() => picker.remove(background).catch(reportDialogFailure)}
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** The uploaded pictures of a person or of a list, and the way to add one. */
export function OwnBackgrounds({ picker, editsTheme }: OwnBackgroundsProps) {
  const header = t('BACKGROUNDS.TYPES.CUSTOM');
  const edit = t('BACKGROUNDS.EDIT.LABEL');
  const add = t('FILES.UPLOAD.FILE_UPLOAD');
  return (
    <BackgroundTiles header={header}>
      {picker.ownBackgrounds$.getValue()?.map((background, index) => (
        <BackgroundTile
          key={background.id}
          background={background}
          name={`${header} ${index + 1}`}
          isChosen={background.id === picker.chosenId$.getValue()}
          onChoose={picker.choose}
        >
          <DialogToggle
            mode="dropdown"
            title={edit}
            body={() => <EditBackground picker={picker} editsTheme={editsTheme} background={background} />}
          >
            {toggle => (
              <Button size="small" class="background-box__edit" {...toggle}>
                {edit}
              </Button>
            )}
          </DialogToggle>
        </BackgroundTile>
      ))}
      <div class="background-box">
        <VoxnikUiFileUploadActionSheet imageOnly onFilesUploaded={picker.addUpload}>
          {toggle => (
            <button type="button" class="background-box__body" title={add} aria-label={add} {...toggle}>
              <Icon name="vx vx-add" />
            </button>
          )}
        </VoxnikUiFileUploadActionSheet>
      </div>
    </BackgroundTiles>
  );
}
