import { t } from '@/localization/t';
import { dateTimeFilterModi } from '@/shared/constants/filters';

const groups = {
  Default: ['EVERYTIME', 'CUSTOM', 'EMPTY', 'FILLED'],
  Day: ['YESTERDAY', 'TODAY', 'TOMORROW'],
  Week: ['LAST_WEEK', 'THIS_WEEK', 'NEXT_WEEK'],
  Month: ['LAST_MONTH', 'THIS_MONTH', 'NEXT_MONTH'],
  Year: ['LAST_YEAR', 'THIS_YEAR', 'NEXT_YEAR'],
} as const;

export interface DateFilterOption {
  name: string;
  dateType: number;
  group: string;
}

export const getDateFilterOptions = (): DateFilterOption[] =>
  Object.entries(groups).flatMap(([group, members]) =>
    members.map(member => ({
      name: t(`DATE_FILTER_OPERATORS.${member === 'EVERYTIME' ? 'ANYTIME' : member}`),
      dateType: dateTimeFilterModi[member],
      group,
    })),
  );
