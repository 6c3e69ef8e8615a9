// The rules of `shared` that outside scripts may call as they are. They are named one by one, because each name is a promise.
export { diffArrayWithObjects, moveInArray, moveObjectInArrayInFrontOfAnchor } from '@/shared/arrays';
export { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
export { buildDateRange } from '@/shared/dates/buildDateRange';
export { createRRule } from '@/shared/dates/createRRule';
export { getDateDisplayString, getDateFormat } from '@/shared/dates/dateDisplay';
export { fromDayString, hasDateChanged, isDayDate, toDayDate, toDayString } from '@/shared/dates/dayDates';
export {
  formatDuration,
  getOffsetBetweenDates,
  getPartOfDurationString,
  normalizeDurationString,
  splitDurationString,
} from '@/shared/dates/durations';
export {
  getDefaultDependencyTag,
  getDurationDiff,
  getEndDate,
  getMinDiffForDependencyType,
  getSortByValueEntriesInCalendar,
  getTimeSpanInDays,
  isAllDay,
} from '@/shared/dates/entryDates';
export { getEntryDefaultsForElement } from '@/shared/entries/getEntryDefaultsForElement';
export { getPrimaryColumn } from '@/shared/entries/getPrimaryColumn';
export { getPossibleTaskElements, isTaskListInAnyApp } from '@/shared/entries/getTaskData';
export { getTaskProgress } from '@/shared/entries/getTaskProgress';
export { getUniqueKeyForVirtualOccurrence, isVirtualOccurrence } from '@/shared/entries/isVirtualOccurrence';
export { filterListEntries } from '@/shared/filters/compileFilter';
export { matchesSearchQuery } from '@/shared/filters/compileSearch';
export { getAllFilterTerms, isFilterEmpty } from '@/shared/filters/getAllFilterTerms';
export { getFilterKeyForTerm, makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
export { matchesInModus } from '@/shared/filters/matchesInModus';
export { getValidationForActivityLoader } from '@/shared/getValidationForActivityLoader';
export { isQuotaExceededError } from '@/shared/isQuotaExceededError';
export { getReadableFileSize } from '@/shared/numbers/getReadableFileSize';
export { isPositiveInteger, stringContainsOnlyNumbers } from '@/shared/numbers/numberTests';
export { getDecimalPattern, getFormattedNumberText, parseNumberFromInput } from '@/shared/numbers/numberText';
export { getLocalizedUserSettings } from '@/shared/settings/getLocalizedUserSettings';
export { getAppSettingsWithDefaults, getUserSettingsWithDefaults } from '@/shared/settings/settingsWithDefaults';
export { sizeOfObjectInBytes } from '@/shared/sizeOfObjectInBytes';
export { sortGroupsByRole, sortUsersByRole } from '@/shared/sortByRole';
export {
  getListEntrySortingHandler,
  getListEntrySortingHandlerForSources,
} from '@/shared/sorting/getListEntrySortingHandler';
export { escapeHtml, escapeHtmlAndTemplateBraces, escapeUnsafeHtml, unescapeHtml } from '@/shared/text/escapeHtml';
export { getMentionUsernameRegex } from '@/shared/text/getMentionUsernameRegex';
export { isValidEmail } from '@/shared/text/isValidEmail';
export { normalizeStringForLink } from '@/shared/text/normalizeStringForLink';
export { formatSubentryPath, getDisplayStringForHierarchyValue } from '@/shared/text/outlineNumbers';
export { buildInitialsFromFullname, parseFullname } from '@/shared/text/personNames';
export { replaceDiacriticsWithAsciiCharacters } from '@/shared/text/replaceDiacriticsWithAsciiCharacters';
export { shorten } from '@/shared/text/shorten';
export { validateParameters } from '@/shared/validateParameters';
