import { t } from '@/localization/t';
import { VoxnikLanguageService } from '@/localization/VoxnikLanguageService';
import { dateFormats, decimalFormats, startOfTheWeekValues, timeFormats } from '@/shared/constants/formats';
import { formatDate } from '@/shared/dates/dateDisplay';
import type { UserSettings } from '@/shared/records/user';
import { AuthenticationService } from '@/shell/services';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ChoiceRow } from '@/ui/menus/ChoiceRow';
import { setSelectedLanguage } from '../language/setSelectedLanguage';
import { chooseAmongLanguages } from '../language/VoxnikLanguagePicker';

function LanguageRow() {
  const selected = VoxnikLanguageService.getSelectedLanguage();
  // A stored language may still lack its files.
  const isInUse = (key: string) => key === selected.key && key === AuthenticationService().getUserSettings().language;
  return (
    <DialogToggle
      mode="dropdown"
      preferredDropdownPositionX="left"
      open={() => chooseAmongLanguages(selected)}
      onResult={language => language && (isInUse(language.key) || setSelectedLanguage(language))}
    >
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          icon="vx vx-language"
          title={t('PROFILE.SETTINGS.LANGUAGE.TITLE')}
          right={<span voxnik-ui-dialog-toggle-anchor="">{selected.name}</span>}
          disclosure
        />
      )}
    </DialogToggle>
  );
}

/** Each pattern with the present day, or the present full hour, as its example. */
function examplesOf<Pattern extends string>(patterns: Record<string, Pattern>) {
  const hour = new Date().setMinutes(0, 0, 0);
  return Object.values(patterns).map(value => ({ value, displayString: formatDate(hour, value) }));
}

export function FormatsSection() {
  const session = AuthenticationService();
  const setting = <Key extends keyof UserSettings>(key: Key) => ({
    value: session.getUserSettings()[key],
    onChange: (value: UserSettings[Key]) => session.updateUserSettings({ [key]: value }),
  });
  return (
    <VoxnikUiListSection>
      <LanguageRow />
      <ChoiceRow
        icon="vx vx-mode-calendar-number"
        title={t('PROFILE.SETTINGS.DATE_FORMAT')}
        options={examplesOf(dateFormats)}
        {...setting('dateFormat')}
      />
      <ChoiceRow
        icon="vx vx-time"
        title={t('PROFILE.SETTINGS.TIME_FORMAT')}
        options={examplesOf(timeFormats)}
        {...setting('timeFormat')}
      />
      <ChoiceRow
        icon="vx vx-calendar"
        title={t('PROFILE.SETTINGS.START_OF_WEEK.TITLE')}
        options={[
          { value: startOfTheWeekValues.MONDAY, displayString: t('PROFILE.SETTINGS.START_OF_WEEK.MONDAY') },
          { value: startOfTheWeekValues.SUNDAY, displayString: t('PROFILE.SETTINGS.START_OF_WEEK.SUNDAY') },
        ]}
        {...setting('startOfTheWeek')}
      />
      <ChoiceRow
        icon="vx vx-number"
        title={t('PROFILE.SETTINGS.DECIMAL_FORMAT')}
        options={[
          { value: decimalFormats.DECIMAL_COMMA, displayString: '123.456,789' },
          { value: decimalFormats.DECIMAL_POINT, displayString: '123,456.789' },
        ]}
        {...setting('decimalFormat')}
      />
    </VoxnikUiListSection>
  );
}
