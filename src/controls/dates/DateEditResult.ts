import type { DateInput } from '@/shared/dates/zonedTime';
import type { IsoTime } from '@/shared/records/base';

/** Every `show…` is true unless it is given. */
export interface DateEditParams {
  title: string;
  /** Typed into the first field as the dialog opens. */
  initialInput?: string;
  /** Without one, the dialog opens on the present. */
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

/** A day is its midnight on this device. A cleared date has null everywhere. */
export interface DateEditResult {
  date: IsoTime | null;
  hasTime: boolean | null;
  endDate: IsoTime | null;
  duration: string | null;
  reminder: { offset: string } | null;
}
