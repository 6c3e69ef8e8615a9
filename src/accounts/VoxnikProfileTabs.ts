export const VoxnikProfileTabs = {
  profile: { id: 'profile', translateId: 'PROFILE.TABS.PROFILE' },
  userAddons: { id: 'user-addons', translateId: 'PROFILE.TABS.ADD_ONS' },
  integrations: { id: 'integrations', translateId: 'PROFILE.TABS.INTEGRATIONS' },
} as const;

export type ProfileTab = (typeof VoxnikProfileTabs)[keyof typeof VoxnikProfileTabs];
