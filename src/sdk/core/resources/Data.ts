import type { ItemOf, Key, KeyOf, TableName, Tables } from './tables';

export interface Collection<Item, K extends Key = Key> {
  /** The whole set has arrived from the server at some time (`replace`), as opposed to none or some records. */
  readonly isKnown: boolean;
  /** Rises whenever the server's records in it change. */
  readonly revision: number;
  readonly size: number;
  get(key: K): Item | undefined;
  /** By one of the table's `indexes`, without a walk through the collection. */
  find(index: string, value: Key): Item | undefined;
  /** In no promised order, without a copy. */
  values(): IterableIterator<Item>;
  /** A new array, in the table's order. */
  all(): Item[];
  /** Limits that no `sortOrder` lies beyond, without a walk; null while there is none. */
  sortOrderBounds(): { lowest: number; highest: number } | null;
}

/** Records are frozen when they are set. Of the server's, an older one never replaces a newer one. */
export interface WritableCollection<Item, K extends Key = Key> extends Collection<Item, K> {
  set(item: Item): void;
  /** Lays keys over the record, if there is one. */
  patch(key: K, changes: Partial<Item>): void;
  delete(key: K): void;
  /** Makes these the whole set. */
  replace(items: Iterable<Item>): void;
  /** Lets go of the records without calling them deleted; the set is no longer known. */
  forget(): void;
}

export interface Single<Item> {
  get(): Item | null;
}

export interface WritableSingle<Item> extends Single<Item> {
  set(item: Item | null): void;
}

type Shape<Name extends TableName, One, Many> = Tables[Name]['kind'] extends 'single'
  ? One
  : Tables[Name]['kind'] extends 'account'
    ? Many
    : (id: number) => Many;

/** A live view of all tables: `data.currentUser.get()`, `data.lists.get(id)`, `data.entries(listId).get(uuid)`. */
export type Data = {
  readonly [Name in TableName]: Shape<Name, Single<ItemOf<Name>>, Collection<ItemOf<Name>, KeyOf<Name>>>;
};

/** `Data` that can be written, for as long as the function runs that was given it. */
export type Draft = {
  readonly [Name in TableName]: Shape<
    Name,
    WritableSingle<ItemOf<Name>>,
    WritableCollection<ItemOf<Name>, KeyOf<Name>>
  >;
};

/** One record as it was shown and as it is shown now. `scope` is the id that picks the collection, else 0. */
export type Change<Names extends TableName = TableName> = {
  [Name in Names]: { table: Name; scope: number; old: ItemOf<Name> | undefined; new: ItemOf<Name> | undefined };
}[Names];
