/** Finds every mention and captures it with its at sign. A new pattern each time: a global one keeps its position. */
export const getMentionUsernameRegex = (): RegExp => /(?:^|\s)(@\S+)/g;
