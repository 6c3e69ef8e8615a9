import { t } from './t';

/** What is wrong with the connection; the empty text when nothing is. */
export function stringifyConnection({ status }: { status: number }): string {
  if (status === 200) return '';
  if (status === 408) return t('CONNECTION.TIMEOUT');
  return t(status === -1 ? 'CONNECTION.OFFLINE' : 'CONNECTION.SERVICE_UNAVAILABLE');
}
