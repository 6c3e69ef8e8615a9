export type AppType = 'base' | 'todos' | 'account';

type TagGroup = 'workspaces' | 'lists' | 'listElements' | 'categories' | 'backgrounds';
type MarketingPage = 'features' | 'apps' | 'integrations' | 'tutorials' | 'home' | 'privacyPolicy' | 'termsOfService';

/** The tags of a task list's state field and of its two labels. */
export interface TaskTags {
  listElement: string;
  todo: string;
  done: string;
}

/**
 * For each kind of object or property at the other service, the tags of the folder, list, field or label that takes it.
 */
export type ImportMapping = Readonly<Record<string, string | readonly string[]>>;

/** Which tag plays which role for a feature. */
export interface AppInterfaces {
  /** By the tag that makes a list a task list. */
  tasks: Readonly<Record<string, TaskTags>>;
  backgrounds: Record<'visible' | 'darkDefault' | 'lightDefault', string>;
  iCal?: Record<'summary' | 'date' | 'description', string>;
  /** Null: no field receives that part of a mail. */
  emailToList?: Record<'subject' | 'body' | 'assignTo' | 'attachments' | 'sender' | 'date', string | null>;
  wunderlist?: ImportMapping;
  trello?: ImportMapping;
  asana?: ImportMapping;
  mstodo?: ImportMapping;
}

/** One of the products that the same client and server make up. */
export interface App {
  type: AppType;
  /** A text key, or the name itself. */
  translateId: 'APPS.BASE.NAME' | 'APPS.TODOS.NAME' | 'My Account';
  descriptionTranslateId?: 'APPS.BASE.DESCRIPTION' | 'APPS.TODOS.DESCRIPTION';
  subdomain: string;
  iconClassNames: string;
  resourceTags?: Record<TagGroup, Readonly<Record<string, string>>>;
  interfaces?: AppInterfaces;
  marketingPageIds?: Record<MarketingPage, number>;
}

const backgrounds = { visible: 'visible', darkDefault: 'dark-default', lightDefault: 'light-default' } as const;
const categories = { todo: 'todo', done: 'done' } as const;
const taskTags = { listElement: 'stage', ...categories } as const;
const importedStates = { todo: ['todo'], done: ['done'] } as const;
const importedFields = {
  notes: ['notes'],
  dueDate: ['dueDate'],
  assignedTo: ['assignments'],
  files: ['files'],
} as const;
const commonPages = { integrations: 18, tutorials: 23, privacyPolicy: 38, termsOfService: 40 };

const base = {
  type: 'base',
  translateId: 'APPS.BASE.NAME',
  descriptionTranslateId: 'APPS.BASE.DESCRIPTION',
  subdomain: 'base',
  iconClassNames: 'vx vx-icon',
  resourceTags: {
    workspaces: { workspace: 'workspace' },
    lists: { list: 'list', tasks: 'tasks' },
    listElements: { stage: 'stage' },
    categories,
    backgrounds,
  },
  interfaces: {
    tasks: { tasks: taskTags },
    backgrounds,
    wunderlist: { folder: ['workspace'], list: ['list', 'tasks'], stage: ['stage'], ...importedStates },
    trello: { board: ['list'] },
    asana: { project: ['list', 'tasks'], state: ['stage'], ...importedStates },
    mstodo: { group: ['workspace'], folder: ['list', 'tasks'], stage: ['stage'], ...importedStates },
  },
  marketingPageIds: { features: 11, apps: 17, home: 446, ...commonPages },
} as const satisfies App;

const todos = {
  type: 'todos',
  translateId: 'APPS.TODOS.NAME',
  descriptionTranslateId: 'APPS.TODOS.DESCRIPTION',
  subdomain: 'todo',
  iconClassNames: 'vx vx-check-ios',
  resourceTags: {
    workspaces: { defaultFolder: 'defaultFolder', folder: 'folder' },
    lists: { inbox: 'inbox', list: 'list' },
    listElements: {
      title: 'title',
      stage: 'stage',
      notes: 'notes',
      dueDate: 'dueDate',
      assignments: 'assignments',
      files: 'files',
    },
    categories,
    backgrounds,
  },
  interfaces: {
    tasks: { inbox: taskTags, list: taskTags },
    iCal: { summary: 'title', date: 'dueDate', description: 'notes' },
    emailToList: {
      subject: 'title',
      body: 'notes',
      assignTo: 'assignments',
      attachments: 'files',
      sender: null,
      date: null,
    },
    backgrounds,
    wunderlist: {
      folder: ['folder'],
      defaultFolder: 'defaultFolder',
      list: ['list'],
      title: ['title'],
      ...importedFields,
      stage: ['stage'],
      ...importedStates,
    },
    asana: { project: ['list'], name: ['title'], ...importedFields, state: ['stage'], ...importedStates },
    mstodo: {
      group: ['folder'],
      folder: ['list'],
      title: ['title'],
      ...importedFields,
      stage: ['stage'],
      ...importedStates,
    },
  },
  marketingPageIds: { features: 39289, apps: 38612, home: 40012, ...commonPages },
} as const satisfies App;

const account = {
  type: 'account',
  translateId: 'My Account',
  subdomain: 'myaccount',
  iconClassNames: 'vx vx-members',
} as const satisfies App;

/** Each flavour with its exact tags. For a type that is only known at run time use `appByType`. */
export const apps = { base, todos, account };

/** The flavour where a host name or a tag names none. */
export const defaultApp: App = todos;

/** The first label of the host that serves published lists. */
export const publicSubdomain = 'public';

const allApps: readonly App[] = [base, todos, account];

export const appByType = (type: string | null | undefined): App | undefined => allApps.find(app => app.type === type);

export const appOfHost = (hostname: string): App =>
  allApps.find(app => app.subdomain === hostname.split('.')[0]) ?? defaultApp;
