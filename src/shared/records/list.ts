import type { Identified, IsoTime, ResourceTag, Stamped } from './base';

/** What the screens call a folder. */
export interface Workspace extends Identified, Stamped {
  name: string;
  description: string | null;
  isDefault: boolean;
  backgroundId: number | null;
  created_by: number;
  organizationId?: number | null;
  resourceTags: ResourceTag[];
}

export interface WorkspaceWithLists extends Workspace {
  lists: List[];
}

export interface List extends Identified, Stamped {
  workspaceId: number;
  name: string;
  description: string | null;
  itemName: string | null;
  itemNamePlural: string | null;
  iconClassNames: string | null;
  iconColor: string | null;
  iconBackgroundColor: string | null;
  defaultViewModus: number;
  /** By add-on key; null switches an add-on off. */
  settings: Record<string, unknown>;
  visibility: 0 | 1;
  backgroundId: number | null;
  isPublic: boolean;
  isBuilding: boolean;
  isMigrating: boolean;
  sortOrder: number;
  /** The owner. */
  created_by: number;
  resourceTags: ResourceTag[];
}

export interface ListStatistics {
  entriesTotal: number;
  userListAccesses: number;
  groupListAccesses: number;
  lastActivityCreatedAt: IsoTime | null;
}

export interface Background extends Identified {
  role: number | null;
  type: number;
  targetId: number | null;
  /** Short id of the picture's file. */
  fileId: string | null;
  colorHex: string | null;
  theme: number;
  style: number;
  description: string | null;
  link: string | null;
  previewFileShortId: string | null;
  resourceTags: ResourceTag[];
}

export interface Template {
  id: number;
  uuid: string;
  name: string;
  description: string;
  imageSmall: string | null;
  imageLarge: string | null;
  categoryUUIDReferences: string[];
  listToClone?: Pick<List, 'id' | 'shortId' | 'name'>;
  workspaceToClone?: Pick<Workspace, 'id'>;
}

export interface TemplateCategory {
  id: number;
  uuid: string;
  title: string;
  description: string;
  icon: string[];
  listId: number | null;
  templateUUIDReferences: string[];
}
