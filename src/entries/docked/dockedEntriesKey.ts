export const DOCKED_ENTRIES_KEY = 'voxnik-docked-entries';
