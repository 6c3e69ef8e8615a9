/** The views, a view's settings and whatever their rows open are pages of one container. */
export const viewSettingsContainerKey = 'voxnik-view-settings-dialog';
