/** Options for the date dialog that leave only the day to choose. */
export const dayOnly = { showHasTime: false, showEndDate: false, showDuration: false, showReminder: false };
