/**
 * The outside providers through which people can sign in. `name` stands in the server's paths and in a user's record.
 */
export const signInProviders = {
  GOOGLE: { name: 'google', displayName: 'Google', icon: 'fa-google', sortOrder: 1 },
  APPLE: { name: 'apple', displayName: 'Apple', icon: 'fa-apple', sortOrder: 2 },
  MICROSOFT: { name: 'microsoft', displayName: 'Microsoft', icon: 'fa-windows', sortOrder: 3 },
  FACEBOOK: { name: 'facebook', displayName: 'Facebook', icon: 'fa-facebook', sortOrder: 4 },
  TRELLO: { name: 'trello', displayName: 'Trello', icon: 'fa-trello', sortOrder: 5 },
} as const;

export type SignInProvider = (typeof signInProviders)[keyof typeof signInProviders];
export type ProviderName = SignInProvider['name'];
