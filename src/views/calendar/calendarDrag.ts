/** Attributes and class names by which a drag finds its targets on the page. */
export const DATE_ATTRIBUTE = 'voxnik-calendar-view-date';
export const HOVERED_TARGET = 'voxnik-calendar-view-list-entries-drag-and-drop-hovered-container';

/** The panel with a list's entries. An entry that is dropped there loses its date. */
export const dropZoneOf = (listId: number) => `voxnik-calendar-view-undated-entries-dropzone--list-${listId}`;
