import { apps } from '@/shared/constants/apps';
import type { CsvOptions } from '@/shared/requests/integrationRequests';
import { settingsOf } from '../accounts/ownUser';
import type { UserRow } from '../accounts/users';
import { filledText, flag, nullable, oneOf, record, text, uuid } from '../core/shapes';
import { t } from '../core/speech';
import { checked } from '../http/readInput';
import { slowRoute } from '../http/route';
import { listAsSeenBy } from '../lists/listAsSeenBy';
import { buildImportedList } from './buildImportedList';
import { entriesOf, fieldsOf, previewOf, readCsv } from './readCsv';

const shape = {
  importMethod: oneOf(['csv']),
  csvString: { type: 'string' },
  delimiter: { type: 'string', customCheck: (mark: string) => mark === 'automatic' || /^[^"\r\n]$/.test(mark) },
  shouldUseFirstRowAsHeader: flag,
} as const;

const read = ({ user, appType }: { user: UserRow; appType: string }, options: Omit<CsvOptions, 'importMethod'>) =>
  readCsv(options, { ...settingsOf(user, appType), timezone: user.timezone });

/** "Plan.csv" becomes the list "Plan". */
const nameFrom = (fileName: string | null | undefined) =>
  (fileName ?? '').replace(/\.\w{1,4}$/, '').trim() || t('CSV_IMPORT.HEADING');

export const csvRoutes = [
  slowRoute('POST workspaces/:workspaceAllId/lists/import/csv/preview', async c => {
    const { name, ...options } = c.body({ ...shape, name: nullable(text(255)) });
    return previewOf(await read(c, options), nameFrom(name));
  }),

  slowRoute('POST workspaces/:workspaceAllId/lists/import/csv', async c => {
    const { list, ...options } = c.body({ ...shape, list: record });
    const { name, uuid: listUuid } = checked(list, { name: filledText(), uuid });
    const table = await read(c, options);
    // A table has no fields for tasks, so its list always belongs to the general app.
    const made = await buildImportedList(
      { ...c, appType: apps.base.type },
      { name, uuid: listUuid, workspaceId: c.workspace.id, fields: fieldsOf(table), entries: entriesOf(table) },
    );
    return listAsSeenBy(c, c.user.id, made);
  }),
];
