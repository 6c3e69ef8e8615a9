-- A list that is kept the same as a calendar at another service, with the rights of whoever connected them.
CREATE TABLE calendarConnections (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  listId INTEGER NOT NULL UNIQUE REFERENCES lists ON DELETE CASCADE,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  calendarId TEXT NOT NULL UNIQUE,
  sealedToken TEXT NOT NULL,
  titleElementId INTEGER NOT NULL,
  dateElementId INTEGER NOT NULL,
  descriptionElementId INTEGER,
  -- What lies before this moment is left alone; null for everything.
  fromDate TEXT,
  -- From where the service goes on telling what has changed, and when all events were last read.
  syncToken TEXT,
  readAllAt INTEGER NOT NULL DEFAULT 0,
  -- Entries that were written later may have to be sent.
  sentUntil TEXT NOT NULL DEFAULT ''
);
CREATE INDEX calendarConnectionsByUser ON calendarConnections (userId);

-- An event with its entry, and what each side held when they were last the same.
CREATE TABLE calendarEvents (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  connectionId INTEGER NOT NULL REFERENCES calendarConnections ON DELETE CASCADE,
  eventId TEXT NOT NULL,
  entryUuid TEXT NOT NULL,
  entryContent JSON TEXT NOT NULL,
  eventContent JSON TEXT NOT NULL,
  UNIQUE (connectionId, eventId),
  UNIQUE (connectionId, entryUuid)
);
