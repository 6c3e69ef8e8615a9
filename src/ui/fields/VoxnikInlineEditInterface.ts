/** The names by which the surroundings of an inline edit take part in it. */
export const VoxnikInlineEditInterface = {
  classes: {
    /** On the container while its text is edited. */
    inProgress: 'voxnik-inline-edit-in-progress',
    input: 'voxnik-inline-edit-input',
    multiline: 'voxnik-inline-edit-multiline',
  },
  attributes: {
    container: 'voxnik-inline-edit-container',
    /** A click on such an element starts the edit of the same container. */
    trigger: 'voxnik-inline-edit-trigger',
  },
} as const;
