import { t } from '@/localization/t';

/** "3 users and 2 groups". */
export function describeAccesses(users: number, groups: number): string {
  if (users > 0 && groups > 0) return t('USER_AND_GROUP_COUNT', { users, groups });
  if (users > 0) return t('USER_COUNT', { users });
  return groups > 0 ? t('GROUP_COUNT', { groups }) : t('NO_ACCESSES');
}
