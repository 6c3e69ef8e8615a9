import type { User } from '@/shared/records/user';

export const getPrimaryEmail = ({ emails }: Pick<User, 'emails'>): string | undefined =>
  (emails.find(({ isPrimary }) => isPrimary) ?? emails[0])?.email;
