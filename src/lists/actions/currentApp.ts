import { isTextKey, t } from '@/localization/t';
import { apps, type App } from '@/shared/constants/apps';
import type { ResourceTag } from '@/shared/records/base';
import { globals } from '@/shell/globals';

type Tagged = { resourceTags?: readonly ResourceTag[] };

export const currentApp = (): App => apps[globals.appType];

export const nameOfApp = ({ translateId }: App): string => (isTextKey(translateId) ? t(translateId) : translateId);

export const tagsOfApp = (resource: Tagged, app: App): ResourceTag[] =>
  resource.resourceTags?.filter(({ appType }) => appType === app.type) ?? [];

/** What an app does not own is only connected to it: it can be disconnected there, but not deleted. */
export const isOwnedByCurrentApp = (resource: Tagged): boolean =>
  tagsOfApp(resource, currentApp()).some(({ isOwner }) => isOwner);
