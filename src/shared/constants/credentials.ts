export const passwordMinimumLength = 8;

/** What a user name must match once it is folded to ASCII. Without "@", so that it never reads as an address. */
export const usernameAllowedCharsRegex = /^[\w.-]+$/;

export const usernameLength = { min: 4, max: 100 } as const;
