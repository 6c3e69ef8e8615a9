CREATE TABLE workspaces (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  shortId TEXT NOT NULL UNIQUE,
  uuid TEXT NOT NULL UNIQUE,
  name TEXT NOT NULL,
  description TEXT,
  isDefault BOOLEAN NOT NULL DEFAULT 0,
  backgroundId INTEGER,
  organizationId INTEGER,
  resourceTags JSON TEXT NOT NULL DEFAULT '[]',
  created_by INTEGER NOT NULL REFERENCES users,
  created_at TEXT NOT NULL,
  updated_at TEXT NOT NULL,
  deprecated_at TEXT
);

CREATE TABLE lists (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  shortId TEXT NOT NULL UNIQUE,
  uuid TEXT NOT NULL UNIQUE,
  workspaceId INTEGER NOT NULL REFERENCES workspaces,
  name TEXT NOT NULL,
  description TEXT,
  itemName TEXT,
  itemNamePlural TEXT,
  iconClassNames TEXT,
  iconColor TEXT,
  iconBackgroundColor TEXT,
  defaultViewModus INTEGER NOT NULL DEFAULT 5,
  settings JSON TEXT NOT NULL DEFAULT '{}',
  visibility INTEGER NOT NULL DEFAULT 1,
  backgroundId INTEGER,
  isPublic BOOLEAN NOT NULL DEFAULT 0,
  isBuilding BOOLEAN NOT NULL DEFAULT 0,
  isMigrating BOOLEAN NOT NULL DEFAULT 0,
  sortOrder REAL NOT NULL,
  resourceTags JSON TEXT NOT NULL DEFAULT '[]',
  created_by INTEGER NOT NULL REFERENCES users,
  created_at TEXT NOT NULL,
  updated_at TEXT NOT NULL,
  deprecated_at TEXT
);
CREATE INDEX listsByWorkspace ON lists (workspaceId);

CREATE TABLE accesses (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  shortId TEXT NOT NULL UNIQUE,
  uuid TEXT NOT NULL UNIQUE,
  accessType TEXT NOT NULL,
  userId INTEGER REFERENCES users ON DELETE CASCADE,
  groupId INTEGER,
  listId INTEGER REFERENCES lists ON DELETE CASCADE,
  workspaceId INTEGER REFERENCES workspaces ON DELETE CASCADE,
  organizationId INTEGER,
  roleId TEXT NOT NULL,
  created_at TEXT NOT NULL,
  updated_at TEXT NOT NULL,
  deprecated_at TEXT,
  UNIQUE (listId, userId),
  UNIQUE (workspaceId, userId)
);
CREATE INDEX accessesByUser ON accesses (userId);

-- When something of a kind last changed in a list, removals included.
CREATE TABLE listChanges (
  listId INTEGER NOT NULL REFERENCES lists ON DELETE CASCADE,
  kind TEXT NOT NULL,
  changed_at TEXT NOT NULL,
  PRIMARY KEY (listId, kind)
) WITHOUT ROWID;

CREATE TABLE elements (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  shortId TEXT NOT NULL UNIQUE,
  uuid TEXT NOT NULL UNIQUE,
  listId INTEGER NOT NULL REFERENCES lists ON DELETE CASCADE,
  name TEXT NOT NULL,
  description TEXT,
  elementcategory INTEGER NOT NULL,
  isPrimary BOOLEAN NOT NULL DEFAULT 0,
  sortOrder REAL NOT NULL,
  businessData JSON TEXT NOT NULL DEFAULT '{}',
  elementData JSON TEXT NOT NULL DEFAULT '{}',
  visibleInPublicList BOOLEAN NOT NULL DEFAULT 1,
  resourceTags JSON TEXT NOT NULL DEFAULT '[]',
  created_at TEXT NOT NULL,
  updated_at TEXT NOT NULL,
  deprecated_at TEXT
);
CREATE INDEX elementsByList ON elements (listId);

-- Labels live in their field's `elementData`; this table only gives out their ids.
CREATE TABLE labelIds (id INTEGER PRIMARY KEY AUTOINCREMENT);

-- A personal view across lists has no `listId`.
CREATE TABLE views (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  shortId TEXT NOT NULL UNIQUE,
  uuid TEXT NOT NULL UNIQUE,
  listId INTEGER REFERENCES lists ON DELETE CASCADE,
  userId INTEGER REFERENCES users ON DELETE SET NULL,
  type INTEGER NOT NULL,
  name TEXT NOT NULL,
  isPublic BOOLEAN NOT NULL DEFAULT 0,
  settings JSON TEXT NOT NULL DEFAULT '{}',
  sortOrder REAL NOT NULL,
  created_at TEXT NOT NULL,
  updated_at TEXT NOT NULL,
  deprecated_at TEXT
);
CREATE INDEX viewsByList ON views (listId, userId);

CREATE TABLE userTags (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  uuid TEXT NOT NULL UNIQUE,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  name TEXT NOT NULL,
  colorHex TEXT NOT NULL,
  sortOrder REAL NOT NULL,
  isPrimary BOOLEAN NOT NULL DEFAULT 0,
  updated_at TEXT NOT NULL,
  deprecated_at TEXT
);
CREATE INDEX userTagsByUser ON userTags (userId);
