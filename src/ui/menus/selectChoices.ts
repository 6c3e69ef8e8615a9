import { isTextKey, t } from '@/localization/t';

type Key = string | number | boolean | null | undefined;

/** How to read options: by a property or by a function, which wins. */
export type OptionReaders<Option> = (
  | { key: keyof Option; getKeyForOption?: undefined }
  | { key?: keyof Option; getKeyForOption(option: Option): Key }
) &
  (
    | { displayKey: keyof Option; getTitleForOption?: undefined }
    | { displayKey?: keyof Option; getTitleForOption(option: Option): string }
  ) & {
    /** What `displayKey` names is a translation key. */
    translateOptions?: boolean;
    groupBy?: keyof Option | ((option: Option) => Key);
  };

export const keyOf = <Option>(readers: OptionReaders<Option>, option: Option): unknown =>
  readers.getKeyForOption ? readers.getKeyForOption(option) : option[readers.key];

export function titleOf<Option>(readers: OptionReaders<Option>, option: Option): string {
  if (readers.getTitleForOption) return readers.getTitleForOption(option);
  const title = String(option[readers.displayKey] ?? '');
  return readers.translateOptions && isTextKey(title) ? t(title) : title;
}

/**
 * The options whose title holds the query, by group. Groups whose keys are whole numbers from 0 up come first, in
 * ascending order; the others follow in the order of their first options.
 */
export function selectChoices<Option>(readers: OptionReaders<Option>, options: readonly Option[], query: string) {
  const { groupBy } = readers;
  const groupOf = (option: Option) => (typeof groupBy === 'function' ? groupBy(option) : groupBy && option[groupBy]);
  const groups: Record<string, Option[]> = Object.create(null);
  for (const option of options) {
    const group = (groups[String(groupOf(option) ?? null)] ??= []);
    if (titleOf(readers, option).toLowerCase().includes(query.toLowerCase())) group.push(option);
  }
  return Object.entries(groups)
    .filter(([, members]) => members.length > 0)
    .map(([groupKey, members]) => ({ groupKey, members }));
}
