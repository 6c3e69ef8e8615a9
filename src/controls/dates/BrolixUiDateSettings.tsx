import { useLayoutEffect } from 'preact/hooks';
import { t } from '@/localization/t';
import { dateElementBusinessDataNow, timeFormats } from '@/shared/constants/formats';
import { dayjs } from '@/shared/dates/dayjs';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ChoiceRow } from '@/ui/menus/ChoiceRow';
import type { SettingsProps } from '../FieldType';
import { SwitchRow } from '../settings/SwitchRow';

const orders = [
  ['month', 'CONTROLS.DATE.MIGRATION.MONTH_FIRST_FORMAT', 'MM/DD/YYYY'],
  ['day', 'CONTROLS.DATE.MIGRATION.DAY_FIRST_FORMAT', 'DD/MM/YYYY'],
  ['year', 'CONTROLS.DATE.MIGRATION.YEAR_FIRST_FORMAT', 'YYYY/MM/DD'],
] as const;

const examples = [
  '15/04/2019',
  '04/15/2019',
  '2019/04/15',
  '15th April 2019',
  '2019 April 15',
  'Friday, April 15, 2019',
  '2019-04-15T16:47',
];

/** The format in which existing texts are read when they are converted into dates. */
function Conversion({ listElement, onChange }: SettingsProps) {
  const format = listElement.elementData.migrationFormat ?? { dateFormat: 'day', timeFormat: 'no_time' };
  const change = (part?: Partial<typeof format>) =>
    onChange({ elementData: { migrationFormat: { ...format, ...part } } });
  useLayoutEffect(() => change(), []);
  const now = dayjs();

  return (
    <>
      <VoxnikUiListSection
        header={t('CONTROLS.DATE.MIGRATION.HEADING')}
        footer={t('CONTROLS.DATE.MIGRATION.CHOOSE_FORMAT_EXPLANATION')}
      >
        <ChoiceRow
          title={t('PROFILE.SETTINGS.DATE_FORMAT')}
          options={orders.map(([value, text, pattern]) => ({
            value,
            displayString: t(text, { example: now.format(pattern) }),
          }))}
          value={format.dateFormat}
          onChange={dateFormat => change({ dateFormat })}
        />
        <ChoiceRow<string>
          title={t('PROFILE.SETTINGS.TIME_FORMAT')}
          options={[
            { value: 'no_time', displayString: t('CONTROLS.DATE.MIGRATION.NO_TIME_FORMAT') },
            ...Object.values(timeFormats).map(value => ({ value, displayString: now.format(value) })),
          ]}
          value={format.timeFormat}
          onChange={timeFormat => change({ timeFormat })}
        />
      </VoxnikUiListSection>
      <VoxnikUiListSection>
        <VoxnikUiListRow kind="warning" multiline title={t('CONTROLS.DATE.MIGRATION.DATA_LOSS_WARNING')} />
      </VoxnikUiListSection>
      <VoxnikUiListSection>
        <VoxnikUiListRow kind="information" title={t('CONTROLS.DATE.MIGRATION.EXAMPLE_FORMATS_DESCRIPTION')} />
        {examples.map(example => (
          <VoxnikUiListRow key={example} title={example} />
        ))}
      </VoxnikUiListSection>
    </>
  );
}

export function BrolixUiDateSettings(props: SettingsProps) {
  const { listElement, needsMigration, onChange } = props;
  if (needsMigration) return <Conversion {...props} />;
  return (
    <VoxnikUiListSection>
      <SwitchRow
        title={t('CONTROLS.DATE.INCLUDE_TIME_BY_DEFAULT')}
        value={listElement.businessData.hasTime}
        onChange={hasTime => onChange({ businessData: { hasTime } })}
      />
      <SwitchRow
        title={t('CONTROLS.DATE.CURRENT_DATE_AS_DEFAULT')}
        value={listElement.businessData.date === dateElementBusinessDataNow}
        onChange={isOn => onChange({ businessData: { date: isOn ? dateElementBusinessDataNow : null } })}
      />
      <SwitchRow
        title={t('ELEMENT_SETTINGS.HIGHLIGHT_OVERDUE_DATES')}
        value={listElement.elementData.highlightOverdue}
        onChange={highlightOverdue => onChange({ elementData: { highlightOverdue } })}
      />
    </VoxnikUiListSection>
  );
}
