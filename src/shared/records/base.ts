/** An instant as ISO 8601 text in UTC, with milliseconds. */
export type IsoTime = string;

/** Any of a record's three identifiers: numeric id, short id or uuid. */
export type AllId = number | string;

export interface Identified {
  id: number;
  shortId: string;
  uuid: string;
}

/** Set by the server alone. A record with `deprecated_at` lies in the trash. */
export interface Stamped {
  created_at: IsoTime;
  updated_at: IsoTime;
  deprecated_at: IsoTime | null;
}

/** How an app flavour recognises its folders, lists, fields and labels; names and positions never count. */
export interface ResourceTag {
  appType: string;
  tag: string;
  isOwner?: boolean;
  created_by?: number | null;
}

/** A tag as it is sent; its app is the request's. */
export interface WrittenResourceTag {
  resourceType: string;
  tag: string;
  workspaceId?: number;
  listId?: number;
  elementId?: number;
  categoryId?: number;
}
