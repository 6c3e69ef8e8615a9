export const accessTypes = { LIST: 'List', WORKSPACE: 'Workspace', ORGANIZATION: 'Organization' } as const;

/** The kinds of resource that carry resource tags. */
export const resourceTypes = {
  WORKSPACE: 'Workspace',
  LIST: 'List',
  LIST_ELEMENT: 'ListElement',
  CATEGORY: 'Category',
} as const;

export const listVisibilityTypes = { LIST_MEMBERS: 0, LIST_AND_WORKSPACE_MEMBERS: 1 } as const;

export const defaultListIconClassNames = 'fa fa-list-ul';

/** Where a linked file lies. */
export const thirdPartyFileProviders = {
  BOX: 'box',
  DROPBOX: 'dropbox',
  GOOGLE_DRIVE: 'googleDrive',
  ONE_DRIVE: 'oneDrive',
  LINK: 'link',
} as const;
