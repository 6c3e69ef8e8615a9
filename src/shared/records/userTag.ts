import type { IsoTime } from './base';

/** A personal tag. Everybody has exactly one primary tag: the star. */
export interface UserTag {
  id: number;
  uuid: string;
  name: string;
  colorHex: string;
  sortOrder: number;
  isPrimary: boolean;
  updated_at?: IsoTime;
  deprecated_at: IsoTime | null;
}

/** One person's tags on one entry. */
export interface UserTagAssignment {
  uuid: string;
  userId: number;
  listId: number;
  listEntryId: number;
  tagIds: number[];
  updated_at?: IsoTime;
}
