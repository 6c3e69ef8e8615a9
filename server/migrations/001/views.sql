-- The view in which a person last had a list open.
CREATE TABLE preferredViews (
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  listId INTEGER NOT NULL REFERENCES lists ON DELETE CASCADE,
  viewId INTEGER NOT NULL,
  PRIMARY KEY (userId, listId)
) WITHOUT ROWID;

CREATE TABLE filters (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  shortId TEXT NOT NULL UNIQUE,
  uuid TEXT NOT NULL UNIQUE,
  listId INTEGER NOT NULL REFERENCES lists ON DELETE CASCADE,
  userId INTEGER REFERENCES users ON DELETE SET NULL,
  name TEXT NOT NULL,
  description TEXT,
  isPublic BOOLEAN NOT NULL DEFAULT 0,
  sortOrder REAL NOT NULL,
  filterTree JSON TEXT NOT NULL DEFAULT '{}',
  created_at TEXT NOT NULL,
  updated_at TEXT NOT NULL,
  deprecated_at TEXT
);
CREATE INDEX filtersByList ON filters (listId);
