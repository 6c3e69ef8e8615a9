import type { Unfinished } from '../../Translation';
import type { activityTexts as english } from '../../later/activityTexts';

export const activityTexts: Unfinished<typeof english> = {};
