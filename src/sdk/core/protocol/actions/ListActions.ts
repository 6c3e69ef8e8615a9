import type { Edit } from '@/shared/edits/Edit';
import type { CategorySortOrder, Element } from '@/shared/records/element';
import type { List, Workspace, WorkspaceWithLists } from '@/shared/records/list';
import type { Filter, UserView, View } from '@/shared/records/view';
import type {
  ElementChanges,
  FilterChanges,
  ListChanges,
  NewElement,
  ViewChanges,
} from '@/shared/requests/listRequests';
import type { Action, BareAction } from '../actions';
import type { ById, ByUuidInList, InList, None, ResourceIdentifiers } from '../resources';

type OnList<Payload = None> = Action<ById, Payload, List>;
type OnWorkspace<Payload = None> = Action<ById, Payload, Workspace>;

/** `beforeAnchorId` names the item directly above the moved one; -1 means first. */
type Reordering = { toSortId: number; beforeAnchorId: number };

export interface ListActions {
  CREATE_LIST_VIEW: Action<ByUuidInList, ViewChanges & Pick<View, 'name' | 'type'>, View>;
  MIGRATE_MINDMAP_VIEW: BareAction<ByUuidInList, View>;
  UPDATE_LIST_VIEW: Action<ByUuidInList, Edit<ViewChanges, 'settings'>, View>;
  REORDER_LIST_VIEW: Action<InList, { toSortUuid: string; beforeAnchorUuid: string | null }, View[]>;
  DEPRECATE_LIST_VIEW: BareAction<ByUuidInList, View>;
  UPDATE_USER_VIEW: Action<{ uuid: string }, Edit<ViewChanges, 'settings'>, UserView>;

  CREATE_LIST_FILTER: Action<ByUuidInList, FilterChanges, Filter>;
  UPDATE_LIST_FILTER: Action<ByUuidInList, FilterChanges, Filter>;
  DEPRECATE_LIST_FILTER: BareAction<ByUuidInList, Filter>;

  CREATE_LIST_ELEMENT: Action<ByUuidInList, NewElement, Element>;
  /** The identifiers name the copy. */
  COPY_LIST_ELEMENT: Action<
    ByUuidInList,
    { uuidOfElementToCopy: string; newElementParams: { uuid: string; name: string }; copyEntryValues?: boolean },
    Element
  >;
  UPDATE_LIST_ELEMENT: Action<ByUuidInList, Edit<ElementChanges, 'elementData'>, Element>;
  UPDATE_MINDMAP: Action<ByUuidInList, Edit<{ mindmapData: unknown }, 'mindmapData'>, Element>;
  SET_LIST_ELEMENT_AS_PRIMARY: Action<InList, { uuid: string }, Element[]>;
  SORT_LIST_ELEMENT: Action<InList, Reordering, Element[]>;
  MIGRATE_LIST_ELEMENT: Action<
    ByUuidInList,
    { newElementcategory: number; migrationParameters?: ElementChanges },
    void
  >;
  DEPRECATE_LIST_ELEMENT: BareAction<ByUuidInList, void>;
  SORT_CATEGORIES: Action<
    ResourceIdentifiers['CATEGORY_SORT_ORDER'],
    { toSortId: number[]; beforeAnchorId: number[] | -1 },
    CategorySortOrder
  >;
  /** Takes a board's column away: its entries lose these values, and a single label is deleted. */
  DELETE_CATEGORY_COMBINATION: Action<ResourceIdentifiers['CATEGORY_SORT_ORDER'], { combination: number[] }, void>;

  CREATE_LIST: Action<None, { name: string; workspaceId: number; uuid?: string; defaultViewModus?: number }, List>;
  UPDATE_LIST: OnList<Edit<ListChanges, 'settings'>>;
  UPDATE_LIST_VISIBILITY: OnList<Pick<List, 'visibility'>>;
  UPDATE_LIST_BACKGROUND: OnList<Pick<List, 'backgroundId'>>;
  PUBLISH_LIST: OnList;
  UNPUBLISH_LIST: OnList;
  MOVE_LIST_TO_WORKSPACE: Action<
    None,
    { listId: number; workspaceId: number; beforeAnchorId?: number },
    WorkspaceWithLists[]
  >;
  DEPRECATE_LIST: OnList;
  RESTORE_LIST: OnList;
  DELETE_LIST: OnList;
  TRANSFER_LIST_OWNERSHIP: OnList<{ userId: number }>;

  CREATE_WORKSPACE: Action<None, { name: string; uuid?: string }, Workspace>;
  UPDATE_WORKSPACE: OnWorkspace<{ name?: string | null; description?: string | null }>;
  REORDER_LISTS_OF_WORKSPACE: OnWorkspace<Reordering>;
  DEPRECATE_WORKSPACE: OnWorkspace;
  TRANSFER_WORKSPACE_OWNERSHIP: OnWorkspace<{ userId: number }>;
}
