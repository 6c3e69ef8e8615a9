import type { Edit } from '../edits/Edit';
import type { AllId, IsoTime, WrittenResourceTag } from '../records/base';
import type { Category, CategorySortOrder, Element, ElementCategory, ElementData } from '../records/element';
import type { SavedEntry } from '../records/entry';
import type {
  Background,
  List,
  ListStatistics,
  Template,
  TemplateCategory,
  Workspace,
  WorkspaceWithLists,
} from '../records/list';
import type { Filter, SortObject, UserView, View } from '../records/view';
import type { PublicUser } from '../records/user';
import { orPublished, request, type Bytes, type EmptyBody, type NoAnswer } from './request';

export type ListChanges = Partial<
  Pick<
    List,
    | 'name'
    | 'description'
    | 'iconClassNames'
    | 'iconColor'
    | 'iconBackgroundColor'
    | 'itemName'
    | 'itemNamePlural'
    | 'defaultViewModus'
    | 'settings'
  >
>;

/** Settings as they are written: a new label has no id yet. */
export type WrittenElementData = {
  [K in keyof ElementData]: K extends 'predefinedCategories' ? Partial<Category>[] : ElementData[K];
};

export interface ElementChanges extends Partial<
  Pick<Element, 'name' | 'description' | 'businessData' | 'visibleInPublicList'>
> {
  elementData?: WrittenElementData;
}

export interface NewElement extends ElementChanges {
  uuid?: string;
  listId?: number;
  elementcategory: number;
  isPrimary?: boolean;
  deprecated_at?: IsoTime | null;
}

export type ViewChanges = Partial<Pick<View, 'name' | 'settings' | 'isPublic'>>;
export type FilterChanges = Partial<Pick<Filter, 'name' | 'description' | 'isPublic' | 'filterTree'>>;

export interface FormulaBuildingBlock {
  name: string;
  type: 'Number' | 'Formula' | 'Reference' | 'Function' | 'Aggregation';
  /** -1 for any number. */
  parametersCount?: number;
  elementcategory?: number;
  formulaElements?: { name: string; type: string }[];
}

interface ListCopy {
  name: string;
  uuid?: string;
  isBuilding?: boolean;
}

interface ExportOptions {
  exportFormat: string;
  dateFormat?: string;
  /** A filter tree as JSON. */
  filter?: string;
  includeChecklists?: boolean;
  delimiter?: string;
}

/** `beforeAnchorId` names the item directly above the moved one; -1 puts it first. */
interface Placement {
  toSortId: number;
  beforeAnchorId: number;
}

export const listRequests = {
  'GET elementcategories': request<ElementCategory[]>('anyone'),

  'GET users/me/workspacesWithLists': request<WorkspaceWithLists[]>('signedIn'),
  'POST workspaces': request<Workspace, { name: string; uuid?: string }>('signedIn'),
  'GET workspaces/:workspaceAllId': request<Workspace>('getWorkspace', orPublished),
  'PUT workspaces/:workspaceAllId': request<Workspace, Partial<Pick<Workspace, 'name' | 'description'>>>(
    'updateWorkspace',
  ),
  'DELETE workspaces/:workspaceAllId': request<Workspace, EmptyBody>('deprecateWorkspace'),
  'PUT workspaces/:workspaceAllId/owner/:userAllId': request<Workspace>('transferOwnershipOfWorkspace'),
  'GET workspaces/:workspaceAllId/lists': request<List[]>('getWorkspace', orPublished),
  'GET workspaces/:workspaceAllId/deprecated-lists': request<List[]>('getWorkspace'),
  'PUT workspaces/:workspaceAllId/lists/sort': request<List[], Placement>('reorderListsInWorkspace'),
  'POST workspaces/:workspaceAllId/lists': request<List, { name: string; uuid?: string }>('createListsInWorkspace'),

  'GET users/me/lists': request<List[]>('signedIn'),
  'GET lists/:listAllId': request<List>('getList', orPublished),
  'PUT lists/:listAllId': request<List, Edit<ListChanges, 'settings'>>('updateList'),
  'DELETE lists/:listAllId': request<List>('deprecateList'),
  'PUT lists/:listAllId/visibility': request<List, Pick<List, 'visibility'>>('updateListVisibility'),
  'PUT lists/:listAllId/background': request<List, Pick<List, 'backgroundId'>>('updateList'),
  'PUT lists/:listAllId/publish': request<List, EmptyBody>('publishList'),
  'PUT lists/:listAllId/unpublish': request<List, EmptyBody>('unpublishList'),
  'PUT lists/:listAllId/move/:targetWorkspaceAllId': request<List, { beforeAnchorId?: number }>(
    'moveListToAnotherWorkspace',
  ),
  'PUT lists/:listAllId/owner/:userAllId': request<List>('transferOwnershipOfList'),
  'GET lists/:listAllId/statistics': request<ListStatistics>('getList'),
  'PUT deprecated-lists/:listAllId/restore': request<List>('deprecateList'),
  'DELETE deprecated-lists/:listAllId': request<List>('deleteList'),
  'POST users/me/resource-tags': request<NoAnswer, { resourceTags: WrittenResourceTag[] }>('signedIn'),
  'DELETE users/me/resource-tags': request<NoAnswer, { resourceTags: WrittenResourceTag[] }>('signedIn'),

  'GET lists/:listAllId/elements': request<Element[]>('getListElements', orPublished),
  'POST lists/:listAllId/elements': request<Element[], NewElement[]>('createListElements'),
  'PUT lists/:listAllId/elements/sort': request<Element[], Placement>('reorderListElements'),
  /** Needs `updateListElements`, except for adding labels to a field that allows it in place. */
  'PUT lists/:listAllId/elements/:elementAllId': request<Element[], Edit<ElementChanges, 'elementData'>>(
    'updateListEntries',
  ),
  'DELETE lists/:listAllId/elements/:elementAllId': request<Element>('deprecateListElements'),
  'POST lists/:listAllId/elements/:elementAllId/copy': request<
    Element[],
    { newElementParams: { uuid?: string; name: string }; copyEntryValues?: boolean }
  >('createListElements'),
  'PUT lists/:listAllId/elements/:elementAllId/setAsPrimary': request<Element[]>('updateListElements'),
  'PUT lists/:listAllId/elements/:elementAllId/changeElementcategory': request<
    NoAnswer,
    { newElementcategory: number; migrationParameters?: ElementChanges }
  >('updateListElements'),
  /** What that conversion would cost. */
  'POST lists/:listAllId/elements/:elementAllId/countLostValues': request<
    { count: number },
    { newElementcategory: number; migrationParameters?: ElementChanges }
  >('updateListElements'),
  'PUT lists/:listAllId/mind-maps/:elementAllId': request<Element[], Edit<{ mindmapData: unknown }, 'mindmapData'>>(
    'updateListElements',
  ),
  'POST lists/:listAllId/category-sort-orders': request<CategorySortOrder[], EmptyBody>('getListElements', orPublished),
  'PUT lists/:listAllId/elements/:elementAllId/kanbanSort': request<
    number[][],
    { beforeAnchorId: number[] | -1; toSortId: number[] }
  >('updateCategoriesSortOrder'),
  'DELETE lists/:listAllId/elements/:elementAllId/categories-sort-order-combination': request<
    NoAnswer,
    undefined,
    { combination?: number[] }
  >('updateListElements'),
  'GET lists/:listAllId/formulaBuildingBlocks': request<FormulaBuildingBlock[]>('getListElements'),
  'GET lists/:listAllId/dependencies/:dependencyElementAllId/dates/:dateElementAllId/critical-paths': request<
    { entryUuids: string[] }[]
  >('getListEntries', orPublished),
  'PUT lists/:listAllId/dependencies/:dependencyElementAllId/dates/:dateElementAllId': request<
    SavedEntry[],
    { strategy: 'forwards' | 'backwards' }
  >('updateListEntries'),

  'GET users/me/lists/:listAllId/views': request<View[]>('getListViews', orPublished),
  'POST users/me/lists/:listAllId/views': request<View, ViewChanges & { uuid?: string; type: number }>(
    'createListViews',
  ),
  'GET users/me/lists/:listAllId/views/preferred': request<
    View,
    undefined,
    { viewType?: number | 'any'; similarViewAllId?: AllId; autoCreatePreferredViewType?: boolean }
  >('getListViews', orPublished),
  'PUT users/me/lists/:listAllId/views/preferred': request<NoAnswer, { viewId: AllId }>('getListViews'),
  'PUT lists/:listAllId/views/sort': request<View[], { toSortAllId: AllId; beforeAnchorAllId: AllId | null }>(
    'reorderListViews',
  ),
  'PUT lists/:listAllId/views/:viewAllId': request<View, Edit<ViewChanges, 'settings'>>('updateListViews'),
  'DELETE lists/:listAllId/views/:viewAllId': request<View>('deprecateListViews'),
  'POST lists/:listAllId/nodewisp/:viewAllId/migrate': request<{ mindmapView: View; subentriesElement: Element }>(
    'deprecateListViews',
  ),

  'GET users/me/lists/:listAllId/filters': request<Filter[]>('getListFilters', orPublished),
  'POST users/me/lists/:listAllId/filters': request<
    Filter,
    FilterChanges & { uuid?: string; listId?: number; userId?: number | null }
  >('createListFilters'),
  'GET lists/:listAllId/filters/:filterAllId': request<Filter>('getListFilters', orPublished),
  'PUT lists/:listAllId/filters/:filterAllId': request<Filter, FilterChanges>('updateListFilters'),
  'DELETE lists/:listAllId/filters/:filterAllId': request<Filter>('deprecateListFilters'),

  'GET users/me/views': request<UserView[]>('signedIn'),
  'GET users/me/views/preferred': request<UserView, undefined, { viewType: number }>('signedIn'),
  'GET users/me/calendar/preferred': request<UserView>('signedIn'),
  'GET users/me/views/tags/preferred': request<UserView>('signedIn'),
  'GET users/me/views/user-assignments/preferred': request<UserView>('signedIn'),
  'GET users/me/views/user-assignments/suggested-users': request<PublicUser[]>('signedIn'),
  'PUT users/me/views/:viewAllId/': request<UserView, Edit<ViewChanges, 'settings'>>('signedIn'),

  'GET templates': request<{ templates: Template[]; categoryDetails: TemplateCategory[]; templateErrors: unknown[] }>(
    'anyone',
  ),
  'POST clone/list/:listAllId/workspace/:targetWorkspaceAllId': request<List, ListCopy>('getList'),
  'POST clone/template/list/:sourceListAllId/workspace/:workspaceAllId': request<List, ListCopy>(
    'createListsInWorkspace',
  ),
  'POST clone/workspace/:workspaceAllId': request<
    Workspace,
    { name: string; uuid?: string; lists?: (ListCopy & { oldListId: number })[] }
  >('getWorkspace'),
  'POST clone/template/source-workspace/:sourceWorkspaceAllId/target-workspace/:workspaceAllId': request<
    NoAnswer,
    { uuid?: string }
  >('createListsInWorkspace'),

  'GET lists/:listAllId/export': request<
    { string: string } | Bytes,
    undefined,
    ExportOptions & {
      allowDeprecated?: boolean;
      includeRichText?: boolean;
      includeComments?: boolean;
      quoted?: boolean;
      elementOrder?: AllId[];
      hiddenElements?: AllId[];
      /** The language of "Yes", "No" and the like; English without it. */
      language?: string;
    }
  >('getListEntries'),
  'GET lists/:listAllId/simple-export': request<
    { plain: string } | Bytes,
    undefined,
    ExportOptions & { showTaskCheckbox?: boolean; orderBy?: string | SortObject[]; includedElementIds?: number[] }
  >('getListEntries'),
  'GET lists/:listUuid/ical/:hash': request<Bytes, undefined, { filter?: string }>('anyone'),

  'GET backgrounds': request<Background[]>('anyone'),
  'GET backgrounds/users/me': request<Background[]>('signedIn'),
  'POST backgrounds/users/:userAllId': request<Background, { fileId: AllId }>('signedIn'),
  'GET backgrounds/lists/:listAllId': request<Background[]>('getList'),
  'POST backgrounds/lists/:listAllId': request<Background, { fileId: AllId }>('updateList'),
  'GET backgrounds/:backgroundId': request<Background>('anyone'),
  'PUT backgrounds/:backgroundId': request<Background, Partial<Background>>('signedIn'),
  'DELETE backgrounds/:backgroundId': request<NoAnswer>('signedIn'),
};
