import { t } from '@/localization/t';
import { VoxnikLanguageService } from '@/localization/VoxnikLanguageService';
import type { LanguageRecord } from '@/shared/constants/languages';
import { loader } from '@/shell/loader';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { Icon } from '@/ui/icons/Icon';
import { setSelectedLanguage } from './setSelectedLanguage';

const SelectLanguageDialog = lazyDialog(
  loader(() => import('@/ui/menus/VoxnikUiSelectDialog')),
  module => module.VoxnikUiSelectDialog<LanguageRecord>,
);

export const chooseAmongLanguages = (initialOption: LanguageRecord) =>
  SelectLanguageDialog({
    key: 'key',
    displayKey: 'name',
    titleTranslateId: 'PROFILE.SETTINGS.LANGUAGE.TITLE',
    options: VoxnikLanguageService.availableLanguages,
    initialOption,
  });

export function VoxnikLanguagePicker() {
  const selected = VoxnikLanguageService.getSelectedLanguage();
  return (
    <DialogToggle
      mode="dropdown"
      preferredDropdownPositionX="left"
      open={() => chooseAmongLanguages(selected)}
      onResult={language => language && setSelectedLanguage(language)}
    >
      {toggle => (
        <Button
          class="voxnik-language-picker voxnik-language-picker__toggle"
          icon="vx vx-language"
          label={`${t('PROFILE.SETTINGS.LANGUAGE.TITLE')}: ${selected.name}`}
          {...toggle}
        >
          {selected.name}
          <Icon name="vx vx-arrow-open" />
        </Button>
      )}
    </DialogToggle>
  );
}
