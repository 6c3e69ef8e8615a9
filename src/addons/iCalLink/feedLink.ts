import { getAbsolutePath } from '@/platform/url/serverUrls';
import type { List } from '@/shared/records/list';

/** Browsers know every name that ends in ".localhost", calendar apps only the plain one. */
export const feedLink = ({ uuid }: Pick<List, 'uuid'>, hash: string): string =>
  getAbsolutePath(`api/v1/lists/${uuid}/ical/${hash}`).replace(/^(https?:\/\/)base\.(?=localhost[:/])/, '$1');
