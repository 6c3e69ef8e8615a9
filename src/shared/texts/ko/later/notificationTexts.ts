import type { Unfinished } from '../../Translation';
import type { notificationTexts as english } from '../../later/notificationTexts';

export const notificationTexts: Unfinished<typeof english> = {};
