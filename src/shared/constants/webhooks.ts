/** A webhook's `triggerType`. */
export const triggerTypes = {
  NEW_ENTRIES: 0,
  NEW_ACTIVITIES: 1,
  NEW_NOTIFICATIONS: 2,
  NEW_ACTIVITIES_WITH_FILTER_SYSTEM_MESSAGES: 3,
  NEW_ACTIVITIES_WITH_FILTER_COMMENTS: 4,
  ENTRIES_CHANGED_FOR_ELEMENT: 5,
} as const;

/** By a webhook's `provider`. */
export const webhookProviders: Readonly<Record<string, { id: string; name: string; iconClassNames: string }>> = {
  msteams: { id: 'msteams', name: 'Microsoft Teams', iconClassNames: 'fa fa-windows' },
};
