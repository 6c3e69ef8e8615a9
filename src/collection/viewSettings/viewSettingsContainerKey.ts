/**
 * The dialogs of the views, of a view's settings and of everything that these open are shown as pages of one container.
 */
export const viewSettingsContainerKey = 'voxnik-view-settings-dialog';
