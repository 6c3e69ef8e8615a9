/** The class of a list's row in the navigation, which takes dragged entries. Its attribute "list-uuid" names the list. */
export const MOVE_TARGET = 'voxnik-move-entry-to-list-target';
