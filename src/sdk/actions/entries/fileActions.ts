import { updateEntry } from '@/shared/entries/updateEntry';
import { putEntry } from '@/shared/entries/WriteContext';
import { valueKey, valueOf } from '@/shared/records/entry';
import { actionHandler } from '../../core/engine/ActionHandler';
import type { Data } from '../../core/resources/Data';
import { failure } from '../failure';
import { unlessGone } from '../outdatedSaves';
import { list, number, record, text } from '../parameters';
import { changeEntry, entryParams, isListEntryCached, namedEntry, updateFailure, type EntryAction } from './onEntry';

type FileAction = EntryAction & { payload: { elementUuid: string; fileId: number } };

const idsUnder = (elementUuid: string, ids: number[]) => ({ [valueKey({ uuid: elementUuid }, 'files')]: ids });

/** At the time of the dispatch: a failure has to name the file as the user knew it. */
function fileNameOf(data: Data, action: FileAction): string | undefined {
  const { elementUuid, fileId } = action.payload;
  const files = valueOf(namedEntry(data, action) ?? {}, { uuid: elementUuid }, 'filesData');
  return files?.find(file => file.id === fileId)?.fileName;
}

const onFiles = {
  resource: 'LIST_ENTRY',
  isOptimisticUpdatePossible: isListEntryCached,
  optimisticServerResponse: namedEntry,
} as const;

export const fileActions = {
  ...actionHandler('ADD_FILES_TO_LIST_ENTRY', {
    ...onFiles,
    payloadValidation: { files: list, elementUuid: text },
    optimistic: (draft, action, build) =>
      changeEntry(draft, action, build, ({ context, entry, translate }) => {
        const { elementUuid, files } = action.payload;
        const ids = files.map(file => file.id);
        const values = { ...idsUnder(elementUuid, ids), [valueKey({ uuid: elementUuid }, 'filesData')]: files };
        updateEntry(context, entry.uuid, translate(values), 'append');
      }),
    // Only the new ones travel, so that what others have attached meanwhile stays.
    save({ rest }, { identifiers, payload: { elementUuid, files } }) {
      const ids = files.map(file => file.id);
      return rest('PUT lists/:listAllId/entries/:entryAllId', {
        params: entryParams(identifiers),
        body: { ...idsUnder(elementUuid, ids), updateAction: 'append' },
      });
    },
    getErrorMessage: updateFailure,
  }),

  ...actionHandler('COPY_FILES_TO_LIST_ENTRY', {
    resource: 'LIST_ENTRY',
    payloadValidation: { fileIds: list, elementUuid: text },
    save: ({ rest }, { identifiers, payload: { elementUuid, fileIds } }) =>
      rest('POST lists/:listAllId/entries/:entryAllId/elements/:elementAllId/files/copy', {
        params: { ...entryParams(identifiers), elementAllId: elementUuid },
        body: { fileIds },
      }),
    getErrorMessage: updateFailure,
  }),

  ...actionHandler('UPDATE_LIST_ENTRY_FILE', {
    ...onFiles,
    payloadValidation: { elementUuid: text, fileId: number, updateParams: record },
    prepare: fileNameOf,
    optimistic: (draft, action, build) =>
      changeEntry(draft, action, build, ({ context, entry }) => {
        const { fileId, updateParams } = action.payload;
        const field = context.schema.elements.find(element => valueOf(entry, element, 'files')?.includes(fileId));
        if (!field) return;
        const files = valueOf(entry, field, 'filesData') ?? [];
        putEntry(context, entry, {
          [valueKey(field, 'filesData')]: files.map(file => (file.id === fileId ? { ...file, ...updateParams } : file)),
        });
      }),
    async save({ rest }, { identifiers, payload: { elementUuid, fileId, updateParams } }) {
      await rest('POST lists/:listAllId/elements/:elementAllId/files/:fileAllId', {
        params: { listAllId: identifiers.listId, elementAllId: elementUuid, fileAllId: fileId },
        body: { updateParams },
      });
      return unlessGone(rest('GET lists/:listAllId/entries/:entryAllId', { params: entryParams(identifiers) }));
    },
    getErrorMessage: (_, { prepared }) => failure('CONTROLS.FILES.RENAMING_FILE_FAILED', { fileName: prepared }),
  }),

  ...actionHandler('DEPRECATE_LIST_ENTRY_FILE', {
    ...onFiles,
    payloadValidation: { elementUuid: text, fileId: number },
    prepare: fileNameOf,
    optimistic: (draft, action, build) =>
      changeEntry(draft, action, build, ({ context, entry, translate }) => {
        const { elementUuid, fileId } = action.payload;
        updateEntry(context, entry.uuid, translate(idsUnder(elementUuid, [fileId])), 'remove');
      }),
    async save({ rest }, { identifiers, payload }) {
      const params = entryParams(identifiers);
      await unlessGone(
        rest('DELETE lists/:listAllId/listentries/:entryAllId/elements/:elementAllId/files/:fileAllId', {
          params: { ...params, elementAllId: payload.elementUuid, fileAllId: payload.fileId },
          body: payload,
        }),
      );
      return unlessGone(rest('GET lists/:listAllId/entries/:entryAllId', { params }));
    },
    getErrorMessage: (_, { prepared }) =>
      failure('STORE.ERROR_MESSAGES.DEPRECATE_LIST_ENTRY_FILE_FAILED', { file: prepared }),
  }),
};
