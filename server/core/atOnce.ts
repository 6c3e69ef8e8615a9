/** So much is done between two turns of others. On a quiet machine each of these takes a tenth of a second at most. */
export const atOnce = {
  /** Ordinary records that are written or printed. */
  records: 200,
  /** Letters in such records. */
  letters: 1_000_000,
  /** Bytes that are only read from the database and passed on. */
  bytes: 5_000_000,
  /** Milliseconds, for work that looks at the clock. */
  time: 10,
  /** Milliseconds of a question, which would end late if it let long works go first more often. */
  timeOfQuestion: 50,
};

/** As how many letters even a short record counts. */
export const lettersPerRecord = atOnce.letters / atOnce.records;
