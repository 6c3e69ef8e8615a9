import { describeDuration } from '@/localization/durationWords';
import { formatSettings } from '@/localization/formatSettings';
import { getDateDisplayString, type DisplayedDate } from '@/shared/dates/dateDisplay';

/** A date with its end or duration, in the user's formats. Called in markup, it follows those. */
export const getDisplayString = (date: Omit<DisplayedDate, 'userSettings' | 'describeDuration'>) =>
  getDateDisplayString({ ...date, describeDuration, userSettings: formatSettings() });
