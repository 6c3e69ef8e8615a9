import { updateEntry } from '@/shared/entries/updateEntry';
import { deriveValues } from '@/shared/entries/deriveValues';
import type { Element } from '@/shared/records/element';
import { type SavedEntry, valueKey, valueOf } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { Change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { filledText, integers, record } from '../core/shapes';
import { stamp } from '../core/stamp';
import { countFiles, refuseTooManyFiles } from '../entries/admitValues';
import { editEntries, type ListEdit, putDifferences } from '../entries/editEntries';
import { entriesChanged, entriesDeleting, entriesMoved, entryCopied, entryRepeated } from '../entries/entryEvents';
import { entriesOf } from '../entries/HeldEntries';
import { fileLookup } from '../entries/lookups';
import { answerWithOne, movedAway, presentEntry } from '../entries/presentEntry';
import { isOfType, schemaOf } from '../fields/schemaOf';
import { checked } from '../http/readInput';
import { route } from '../http/route';
import { requireList } from '../sharing/rights';
import { copyFile, fileRecord, type FileRow, files } from './files';
import { cleanFileName } from './receiveUploads';
import { freeDiskAfterCommit } from './storage';
import { filesField } from './uploadRoutes';

const fileFieldsOf = (c: Change, listId: number) =>
  schemaOf(c, listId).elements.filter(field => isOfType(field, 'Files'));

const fileIdsOf = (entry: SavedEntry, field: Element) => valueOf(entry, field, 'files') ?? [];

/** The entries of the file's list that show it. One that has moved away is only a shell, and does not count. */
const holdersOf = (c: Change, file: FileRow) =>
  entriesOf(c, file.listId!)
    .referrersOf(file.uuid)
    .filter(entry => !entry.deprecated_at || !movedAway(c, entry.listId, [entry.uuid]).length);

/** Writes an entry's file ids, and with them its copies of their records. */
function rewriteFiles(c: Change, { listId, uuid }: SavedEntry, idFor: (id: number, field: Element) => number[]) {
  const work = (edit: ListEdit) => {
    const entry = edit.entries.get(uuid)!;
    const values = fileFieldsOf(c, listId).map(field => [
      valueKey(field, 'files'),
      fileIdsOf(entry, field).flatMap(id => idFor(id, field)),
    ]);
    putDifferences(edit, entry, deriveValues(edit, entry, Object.fromEntries(values)));
  };
  if (fileFieldsOf(c, listId).length) editEntries(c, listId, work, { isQuiet: true });
}

/** Makes the files that an entry names its own: each is brought to its list, or copied where another entry needs it. */
function adoptFiles(c: Change, entry: SavedEntry): void {
  if (!fileFieldsOf(c, entry.listId).some(field => fileIdsOf(entry, field).length)) return;
  rewriteFiles(c, entry, (id, field) => {
    const file = files(c).find(id, { deprecated_at: null });
    if (!file) return [];
    const place = { listId: entry.listId, elementId: field.id };
    const isShared = holdersOf(c, file).some(holder => holder.id !== entry.id);
    return [(isShared ? copyFile(c, file, place) : files(c).update(id, place)).id];
  });
}

/** The record stays, so that a device which names the file late is not refused; the bytes go. */
function discard(c: Change, file: FileRow) {
  files(c).update(file.id, { deprecated_at: stamp(c), storageKey: null });
  if (file.storageKey) c.db.run('INSERT OR IGNORE INTO releasedBytes VALUES (?)', [file.storageKey]);
  freeDiskAfterCommit(c);
}

type OnEntry = Change & { list: List; params: { entryAllId: string; elementAllId: string } };

function namedPlace(c: OnEntry, permission: 'createListFiles' | 'deprecateListFiles') {
  const { entry, fieldFor } = presentEntry(c, c.list.id, c.params.entryAllId, permission);
  const field = fieldFor(filesField(c));
  if (!field) throw new Refusal('NOT_FOUND', 'REFUSALS.ENTRY_LACKS_FIELD');
  const write = (ids: number[]) =>
    editEntries(c, entry.listId, edit => updateEntry(edit, entry.uuid, { [valueKey(field, 'files')]: ids }));
  return { entry, field, write };
}

export const attachmentRoutes = [
  route('POST lists/:listAllId/elements/:elementAllId/files/:fileAllId', c => {
    const { id } = files(c).get(c.params.fileAllId, { listId: c.list.id, deprecated_at: null });
    const { fileName } = checked(c.body({ updateParams: record }).updateParams, { fileName: filledText() });
    const file = files(c).update(id, { fileName: cleanFileName(fileName.replaceAll(/[/\\]/g, '-')) });
    for (const holder of holdersOf(c, file)) rewriteFiles(c, holder, each => [each]);
    return fileRecord(file);
  }),

  route('DELETE lists/:listAllId/listentries/:entryAllId/elements/:elementAllId/files/:fileAllId', c => {
    const { entry, field, write } = namedPlace(c, 'deprecateListFiles');
    const file = files(c).get(c.params.fileAllId, { listId: entry.listId });
    if (fileIdsOf(entry, field).includes(file.id)) {
      write(fileIdsOf(entry, field).filter(id => id !== file.id));
      if (!holdersOf(c, file).length) discard(c, file);
    }
    return answerWithOne(c, entry);
  }),

  route('POST lists/:listAllId/entries/:entryAllId/elements/:elementAllId/files/copy', c => {
    const { entry, field, write } = namedPlace(c, 'createListFiles');
    requireList(c, entry.listId, 'getListFiles');
    const { fileIds } = c.body({ fileIds: integers });
    refuseTooManyFiles(countFiles(c, entry.listId, entry) + fileIds.length);
    const copies = fileIds.map(id => {
      const file = files(c).get(id, { deprecated_at: null, listId: entry.listId });
      if (!holdersOf(c, file).some(holder => fileIdsOf(holder, field).includes(id)))
        throw new Refusal('NOT_FOUND', 'Only files of this field can be copied.');
      return copyFile(c, file, { listId: entry.listId, elementId: field.id }).id;
    });
    write([...fileIdsOf(entry, field), ...copies]);
    return answerWithOne(c, entry);
  }),

  fileLookup.answeredBy((c, id) => {
    const file = files(c).find(id);
    return file && fileRecord(file);
  }),

  entriesMoved.on((c, { moves }) => moves.forEach(({ to }) => adoptFiles(c, to))),
  ...[entryCopied, entryRepeated].map(event => event.on((c, { to }) => adoptFiles(c, to))),

  // A file may have been uploaded for an entry that has moved to another list meanwhile, and then follows it.
  entriesChanged.on((c, { list, changes, isQuiet }) => {
    const fields = isQuiet ? [] : fileFieldsOf(c, list.id);
    for (const { entry } of changes) {
      const shown = entry.deprecated_at ? [] : fields.flatMap(field => valueOf(entry, field, 'filesData') ?? []);
      if (shown.some(file => file.listId !== list.id)) adoptFiles(c, entry);
    }
  }),

  entriesDeleting.on((c, { list, entries }) => {
    const going = new Set(entries.map(entry => entry.id));
    const id = fileFieldsOf(c, list.id).flatMap(field => entries.flatMap(entry => fileIdsOf(entry, field)));
    for (const file of files(c).all({ id, listId: list.id }))
      if (holdersOf(c, file).every(holder => going.has(holder.id))) discard(c, file);
  }),
];
