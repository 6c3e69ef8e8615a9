/** The running comparisons. A user's `abTests` holds a group's key under the test's key. */
export const abTests = {
  homeScreenOnboarding: {
    key: 'homeScreenOnboarding',
    groups: {
      showAll: { key: 'showAll' },
      hideVideo: { key: 'hideVideo' },
      hideVideoAndBackgrounds: { key: 'hideVideoAndBackgrounds' },
    },
  },
} as const;
