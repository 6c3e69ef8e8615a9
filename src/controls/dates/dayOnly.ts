/** For the date dialog: no row that would add a time, an end, a duration or a reminder. */
export const dayOnly = { showHasTime: false, showEndDate: false, showDuration: false, showReminder: false };
