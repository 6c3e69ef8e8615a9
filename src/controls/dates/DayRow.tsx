import { dateLocale } from '@/localization/dateLocale';
import { t } from '@/localization/t';
import { dayOf } from '@/shared/dates/dayOf';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { DateEditDialog } from './DateEditDialog';
import type { DateEditParams } from './DateEditResult';
import { dayOnly } from './dayOnly';

interface Props extends Pick<DateEditParams, 'title' | 'minDate'> {
  /** Shown above the day. */
  label?: string;
  /** "YYYY-MM-DD". */
  value: string | null;
  onChange(day: string | null): void;
}

/** A row with a day without a time. A click opens the date dialog, which gets the given `title`. */
export function DayRow({ label, value, onChange, ...params }: Props) {
  return (
    <DialogToggle
      mode="dropdown"
      open={() => DateEditDialog({ ...params, ...dayOnly, date: value, hasTime: false })}
      onResult={({ date }) => onChange(dayOf(date))}
    >
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          superTitle={label}
          title={dateLocale(value, false) || t('NO_SELECTION')}
          disclosure
        />
      )}
    </DialogToggle>
  );
}
