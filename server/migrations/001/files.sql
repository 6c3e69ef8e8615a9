-- Several records may share the bytes under one `storageKey`; a link to a file elsewhere has none.
CREATE TABLE files (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  shortId TEXT NOT NULL UNIQUE,
  uuid TEXT NOT NULL UNIQUE,
  fileName TEXT NOT NULL,
  size INTEGER NOT NULL,
  mimetype TEXT,
  isImage BOOLEAN NOT NULL DEFAULT 0,
  fileUrl TEXT,
  provider TEXT,
  width INTEGER,
  height INTEGER,
  storageKey TEXT,
  listId INTEGER REFERENCES lists ON DELETE CASCADE,
  elementId INTEGER,
  uploaderId INTEGER NOT NULL,
  created_at TEXT NOT NULL,
  updated_at TEXT NOT NULL,
  deprecated_at TEXT
);
CREATE INDEX filesByList ON files (listId);
CREATE INDEX filesByStorageKey ON files (storageKey);

-- Bytes whose last record has gone, by whatever cascade, and that may still lie on the disk.
CREATE TABLE releasedBytes (storageKey TEXT PRIMARY KEY) WITHOUT ROWID;
CREATE TRIGGER releaseBytes AFTER DELETE ON files
WHEN old.storageKey IS NOT NULL AND NOT EXISTS (SELECT 1 FROM files WHERE storageKey = old.storageKey)
BEGIN
  INSERT OR IGNORE INTO releasedBytes VALUES (old.storageKey);
END;

-- Uploaded ones only. The ids below 1000 belong to the catalogue.
CREATE TABLE backgrounds (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  shortId TEXT NOT NULL UNIQUE,
  uuid TEXT NOT NULL UNIQUE,
  userId INTEGER REFERENCES users ON DELETE CASCADE,
  listId INTEGER REFERENCES lists ON DELETE CASCADE,
  fileId TEXT NOT NULL,
  theme INTEGER NOT NULL,
  style INTEGER NOT NULL
);
INSERT INTO sqlite_sequence VALUES ('backgrounds', 999);
