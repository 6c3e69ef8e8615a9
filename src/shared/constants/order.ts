/** The `sortOrder` of a list's first entry, and the distance between neighbours. */
export const listEntryReorderConfig = { defaultStart: 1024, step: 1024 } as const;

/** The digits of one segment of an outline path. Segments are padded with "0", so that paths sort as texts. */
export const baseLengthOfHierarchyValue = 6;
