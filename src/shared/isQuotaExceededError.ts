const namesOfFullStorage: unknown[] = ['QuotaExceededError', 'QUOTA_EXCEEDED_ERR', 'NS_ERROR_DOM_QUOTA_REACHED'];

export const isQuotaExceededError = (error: unknown): boolean =>
  typeof error === 'object' && error !== null && 'name' in error && namesOfFullStorage.includes(error.name);
