import type { DateInput } from '@/shared/dates/zonedTime';
import type { IsoTime } from '@/shared/records/base';

/** Every `show…` counts as true when it is left out. */
export interface DateEditParams {
  title: string;
  /** A character that was typed before the dialog has opened. It is inserted into the first field. */
  initialInput?: string;
  /** When there is none, the dialog starts with the current day and time. */
  date?: DateInput;
  /** Null counts as true. */
  hasTime?: boolean | null;
  showHasTime?: boolean;
  endDate?: DateInput;
  showEndDate?: boolean;
  duration?: string | null;
  showDuration?: boolean;
  reminder?: { offset: string | null } | null;
  showReminder?: boolean;
  /** The earliest day of the start. */
  minDate?: DateInput;
}

/** A date without a time is stored as its midnight on this device. When the date was cleared, all values are null. */
export interface DateEditResult {
  date: IsoTime | null;
  hasTime: boolean | null;
  endDate: IsoTime | null;
  duration: string | null;
  reminder: { offset: string } | null;
}
