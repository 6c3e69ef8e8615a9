import { t } from '@/localization/t';
import { dateTimeFilterModi } from '@/shared/constants/filters';
import { calendarDay, startOfDay } from '@/shared/dates/dayOf';
import { endOf } from '@/shared/dates/zonedTime';
import { AuthenticationService } from '@/shell/services';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import type { FilterControlProps } from '../FieldType';
import { DayRow } from './DayRow';
import { getDateFilterOptions, type DateFilterOption } from './getDateFilterOptions';

const { EVERYTIME, CUSTOM } = dateTimeFilterModi;

const labels = { dateFrom: 'CONTROLS.DATE.FILTER_DATE_FROM', dateTo: 'CONTROLS.DATE.FILTER_DATE_TO' } as const;

/** The period includes both days as a whole, in the time zone in which the user's filters are evaluated. */
function Bound({ name, values, onChange }: FilterControlProps & { name: keyof typeof labels }) {
  const timezone = AuthenticationService().getTimezone();
  function boundOf(day: string) {
    const start = startOfDay(day, timezone);
    return new Date(name === 'dateTo' ? endOf(start, 'day', timezone) : start).toISOString();
  }
  const change = (day: string | null) => onChange({ ...values, [name]: day && boundOf(day) });
  const day = calendarDay(values[name], true, timezone);
  return <DayRow title={t('CONTROLS.DATE.CUSTOM_DATE')} label={t(labels[name])} value={day} onChange={change} />;
}

export function BrolixUiDateFilter(props: FilterControlProps) {
  const { values, onChange } = props;
  const options = getDateFilterOptions();
  const shown = options.find(({ dateType }) => dateType === values.dateType) ?? options[0]!;
  const open = () =>
    VoxnikUiSelectDialog<DateFilterOption>({
      titleTranslateId: 'ELEMENTCATEGORIES.DATE',
      key: 'dateType',
      displayKey: 'name',
      groupBy: 'group',
      options,
      initialOption: shown,
    });
  // "Anytime" is stored as no value at all. As a condition that always holds, it would let everything pass in a filter
  // with "or".
  const choose = ({ dateType }: DateFilterOption) => onChange(dateType === EVERYTIME ? {} : { ...values, dateType });

  return (
    <>
      <DialogToggle mode="dropdown" open={open} onResult={option => option && choose(option)}>
        {toggle => <VoxnikUiListRow {...toggle} title={shown.name} disclosure />}
      </DialogToggle>
      {shown.dateType === CUSTOM && (
        <>
          <Bound {...props} name="dateFrom" />
          <Bound {...props} name="dateTo" />
        </>
      )}
    </>
  );
}
