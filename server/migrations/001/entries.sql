-- `record` is the whole entry as it is sent, companions included; the other columns only find it.
CREATE TABLE entries (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  shortId TEXT NOT NULL UNIQUE,
  uuid TEXT NOT NULL UNIQUE,
  listId INTEGER NOT NULL REFERENCES lists ON DELETE CASCADE,
  updated_at TEXT,
  deprecated_at TEXT,
  record TEXT
);
CREATE INDEX entriesByChange ON entries (listId, updated_at);

-- Which entry took over from a moved one, and which field from each of its fields. It outlives both entries.
CREATE TABLE entryMoves (
  id INTEGER PRIMARY KEY,
  fromUuid TEXT NOT NULL UNIQUE,
  fromListId INTEGER NOT NULL,
  toUuid TEXT NOT NULL,
  toListId INTEGER NOT NULL,
  fieldMap JSON TEXT NOT NULL
);

-- Uuids that are never taken again, so that a late message brings nothing back.
CREATE TABLE deletedEntries (uuid TEXT PRIMARY KEY) WITHOUT ROWID;

-- How a person last paired the fields of two lists.
CREATE TABLE fieldPairings (
  id INTEGER PRIMARY KEY,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  listId INTEGER NOT NULL REFERENCES lists ON DELETE CASCADE,
  targetListId INTEGER NOT NULL REFERENCES lists ON DELETE CASCADE,
  chosenMap JSON TEXT,
  updated_at TEXT NOT NULL,
  UNIQUE (listId, userId, targetListId)
);
