import type { UsageDetails, UsageEvent } from '@/shell/track';

type Wording = string | ((details: UsageDetails) => string | string[]);

/** The names under which the analytics service counts each event. Its reports rely on them, typing errors included. */
const wordings: Partial<Record<UsageEvent, Wording>> = {
  login: ({ provider }) => (provider ? `Login with ${provider}` : 'Login'),
  register: ({ provider }) => [`Register with ${provider ?? 'email'}`, 'Register'],
  registerComplete: 'Register Complete',
  logout: 'Logout',
  twoFactorAuthenticationFailed: ({ code }) => `Two Factor Authentication failed with ${code}`,
  openMyProfile: 'Open my profile',
  deleteUser: 'Delete user',
  enableUserAddon: ({ id }) => `Enable User Addon ${id}`,
  disableUserAddon: ({ id }) => `Disable User Addon ${id}`,
  createTeam: 'Create team',
  goToHome: 'Got to home',
  openTeamPage: 'Open team page',
  viewSelection: 'Select view',
  addItem: 'Add Item',
  entryDetailsShow: 'Open entry details',
  createChecklist: ({ clicked }) => `Create checklist via ${clicked ?? 'unknown'}`,
  searchResultClicked: 'Search result clicked',
  searchLoadMore: 'Search load more',
  openDocumentation: 'Open documentation',
  openShortcuts: 'Open shortcuts',
  importTrello: 'Import from trello',
  importCsv: 'Import from csv',
  removeUserFromWorkspace: 'Remove user from team.',
  removeUserFromList: 'Remove user from collection.',
};

export function usageTexts(event: UsageEvent, details: UsageDetails = {}): string[] {
  const wording = wordings[event] ?? [];
  return [typeof wording === 'function' ? wording(details) : wording].flat();
}
