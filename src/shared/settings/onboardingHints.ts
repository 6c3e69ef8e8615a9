/** The settings that bring back every hint that somebody has dismissed. */
export const onboardingHints = {
  textfieldInfoDismissed: false,
  listElementSettingsInfoDismissed: false,
  workspaceOnboardingVideoDismissed: false,
  themeOnboardingDismissed: false,
  addElementExampleInDetailsViewDismissed: false,
  taskAddonInfoDismissed: false,
  userAssignmentsInfoDismissed: false,
  userTagsInfoDismissed: false,
};
