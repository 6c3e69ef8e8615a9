import { mapKeys } from 'es-toolkit';
import { addEntry } from '@/shared/entries/createEntry';
import type { Element } from '@/shared/records/element';
import type { EntryValues, SavedEntry, ValueTypes } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { checkTextLengths } from '@/shared/text/textLimits';
import { newUuids } from '@/shared/uuid';
import { type UserRow, users } from '../accounts/users';
import { atOnce } from '../core/atOnce';
import { type Caller, change, type UserChange } from '../core/change';
import type { Context } from '../core/Context';
import { lengthInJson } from '../core/lengthInJson';
import { lifetime, onStart } from '../core/lifetime';
import { Refusal } from '../core/Refusal';
import { nextTurn } from '../core/turns';
import { editEntries } from '../entries/editEntries';
import { isLeftToChange } from '../http/longChanges';
import { furnishWith, type NewField } from '../lists/furnishList';
import { createList, deleteList, updateList } from '../lists/listChanges';
import { listOfEarlierTry } from '../lists/madeByEarlierTry';
import { ownTag } from '../lists/resourceTags';
import { lists } from '../lists/tables';
import { membersOfList, requireWorkspace } from '../sharing/rights';

type ImportedValues = Partial<Omit<ValueTypes, 'categories'>> & {
  /** The keys of labels. */
  labels?: readonly string[];
};

export interface ImportedEntry {
  /** By the keys of the fields. */
  values: Readonly<Record<string, ImportedValues>>;
  checklists?: SavedEntry['checklists'];
}

export interface ImportedField<Key extends string = string> extends NewField {
  /** By which the entries name it. */
  key: Key;
  /** A label without a key is named by its name. */
  labels?: readonly (NonNullable<NewField['labels']>[number] & { key?: string })[];
}

export interface ImportedList {
  name: string;
  /** That of the placeholder which the page already shows. */
  uuid?: string;
  workspaceId: number;
  /** In the caller's app; by default those of any new list. */
  tags?: readonly string[];
  /** The first is the primary field. */
  fields: readonly ImportedField[];
  /** In their order. May be read from elsewhere meanwhile, and fail. */
  entries: Iterable<ImportedEntry> | AsyncIterable<ImportedEntry>;
}

export type Importer = Context & Caller & { user: UserRow };

const MAX_NAME = 255;

/** Pushes reach the sender too: no other answer puts the list into their data. */
export const asImporter = <Result>(server: Importer, work: (c: UserChange) => Result): Result =>
  change(
    server,
    { user: users(server).get(server.user.id), callerKind: server.callerKind, appType: server.appType },
    work,
  );

function valueReader(c: UserChange, list: List, definitions: readonly ImportedField[], fields: readonly Element[]) {
  const members = membersOfList(c, list);
  const byKey = new Map(
    definitions.map(({ key, labels = [] }, index) => {
      const made = fields[index]!.elementData.predefinedCategories;
      return [key, { field: fields[index]!, labelIds: new Map(labels.map((l, i) => [l.key ?? l.name, made![i]!.id])) }];
    }),
  );
  return ({ values, checklists = [] }: ImportedEntry): EntryValues => {
    const read: EntryValues = { checklists };
    for (const [key, { labels, persons, ...others }] of Object.entries(values)) {
      const { field, labelIds } = byKey.get(key)!;
      const named: EntryValues = others;
      if (labels) named.categories = labels.flatMap(label => labelIds.get(label) ?? []);
      if (persons) named.persons = persons.filter(id => members.includes(id));
      Object.assign(
        read,
        mapKeys(named, (_, name) => `${field.uuid}_${name}`),
      );
    }
    checkTextLengths(read, uuid => fields.find(field => field.uuid === uuid));
    return read;
  };
}

function begin(c: UserChange, { name, uuid, workspaceId, tags, fields }: ImportedList): [List, Element[]] {
  // Earlier lists of the same import may have taken minutes.
  requireWorkspace(c, workspaceId, 'createListsInWorkspace');
  let made: Element[] = [];
  const resourceTags = tags?.map(tag => ownTag(c, tag));
  const list = createList(
    c,
    { name: name.slice(0, MAX_NAME), uuid, workspaceId, isBuilding: true, ...(resourceTags && { resourceTags }) },
    (inner, itself) => void (made = furnishWith(inner, itself, fields)),
  );
  return [list, made];
}

/** Its owner may have given up meanwhile, by deleting the half-made list. */
function requireUnfinished(c: Context, { id }: List): List {
  const [list] = lists(c).all({ id, deprecated_at: null });
  if (!list || lifetime(c).hasEnded) throw new Refusal('NOT_FOUND', 'REFUSALS.IMPORT_CALLED_OFF');
  return list;
}

/**
 * A new list with all that another service or a file holds, made in many small changes. Everybody sees it as being
 * built until it is whole. Whatever fails takes it away again.
 */
export async function buildImportedList(server: Importer, order: ImportedList): Promise<List> {
  const earlier = asImporter(server, c => listOfEarlierTry(c, order.uuid));
  if (earlier) return earlier;
  const [list, fields] = asImporter(server, c => begin(c, order));
  try {
    let place = 0;
    let waiting: ImportedEntry[] = [];
    let letters = 0;
    const store = async () => {
      const batch = waiting;
      waiting = [];
      letters = 0;
      await nextTurn(server);
      asImporter(server, c => {
        const read = valueReader(c, requireUnfinished(c, list), order.fields, fields);
        const uuids = newUuids(batch.length);
        editEntries(
          c,
          list.id,
          edit => {
            for (const [index, entry] of batch.entries())
              addEntry(edit, [], { ...read(entry), uuid: uuids[index]!, sortOrder: ++place });
          },
          { isQuiet: true },
        );
      });
    };
    for await (const entry of order.entries) {
      letters += lengthInJson(entry);
      if (waiting.push(entry) === atOnce.records || letters > atOnce.letters) await store();
    }
    if (waiting.length) await store();
    return asImporter(server, c => updateList(c, requireUnfinished(c, list), { isBuilding: false }));
  } catch (error) {
    if (!lifetime(server).hasEnded) removeUnfinished(server, { id: list.id });
    throw error;
  }
}

/** One after another: all of them or, after a failure, none. */
export async function buildImportedLists(server: Importer, orders: readonly ImportedList[]): Promise<List[]> {
  const made: List[] = [];
  try {
    for (const order of orders) made.push(await buildImportedList(server, order));
    return made;
  } catch (error) {
    if (!lifetime(server).hasEnded)
      change(server, { user: null, appType: '' }, c => {
        for (const { id } of made) for (const list of lists(c).all({ id })) deleteList(c, list);
      });
    throw error;
  }
}

function removeUnfinished(server: Context, which: { id?: number } = {}) {
  change(server, { user: null, appType: '' }, c => {
    for (const list of lists(c).all({ ...which, isBuilding: true }))
      if (!isLeftToChange(c, list.uuid)) deleteList(c, list);
  });
}

/** What a stopped server left behind, apart from copies, which are finished: nothing would ever finish an import. */
export const removeUnfinishedImports = onStart(server => removeUnfinished(server));
