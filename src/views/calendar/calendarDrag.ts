/** What drags of spans and of the panel's cards find on the page. */
export const DATE_ATTRIBUTE = 'voxnik-calendar-view-date';
export const HOVERED_TARGET = 'voxnik-calendar-view-list-entries-drag-and-drop-hovered-container';

/** The panel of a list, where its spans lose their date. */
export const dropZoneOf = (listId: number) => `voxnik-calendar-view-undated-entries-dropzone--list-${listId}`;
