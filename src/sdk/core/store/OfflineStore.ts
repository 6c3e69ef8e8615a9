import type { Moment } from '../engine/hasGoneBack';

/** Chunks that are read together: those that the start needs, or by its id the large tables of one list. */
export const START_SHELF = 0;

export type ChunkKey = [shelf: number, table: string, scope: number, index: number];

/** Some records of one collection. An emptied chunk stays, so that other hosts learn that its records are gone. */
export interface Chunk {
  key: ChunkKey;
  /** The revision of the commit that wrote it. */
  revision: number;
  /** The collection's flag; that of its first chunk counts. */
  isKnown: boolean;
  records: unknown[];
}

export interface Head {
  layout: number;
  /** Counts the commits, also across a clearing. */
  revision: number;
  /** The revision that last emptied the store. */
  clearedAt: number;
  /** Under which the server counts this store's saves. */
  name: string;
  lastSaveNumber: number;
  /** How far the records have followed the server's data, since that was last checked. */
  moments?: Moment[];
  /** The store was last emptied because the server had gone back to a backup. */
  isRestored?: boolean;
}

export interface QueueRow {
  uuid: string;
  position: number;
  action: unknown;
}

export interface Contents {
  head: Head | null;
  /** In no promised order. */
  queue: QueueRow[];
  /** In the order of their keys or revisions. */
  chunks: Chunk[];
}

export interface Commit {
  /** Its revision must follow the stored one, or be 1 in a new store. */
  head: Head;
  /** Everything is removed first. */
  clear?: boolean;
  chunks?: Chunk[];
  queued?: QueueRow[];
  unqueued?: string[];
}

/** The device's storage, which several hosts may use at once. Values are copied both ways. */
export interface OfflineStore {
  /** Head, queue and the asked-for chunks as they stood at one moment. */
  read(which: { shelf: number } | { afterRevision: number }): Promise<Contents>;
  /** Writes all or nothing. False, with nothing written, if somebody else has committed since. */
  commit(commit: Commit): Promise<boolean>;
  /** The browser has closed the connection, as it does when the person clears the site's data. */
  onCutOff?(listener: () => void): void;
  /** For good: every later operation fails. */
  close(): void;
}
