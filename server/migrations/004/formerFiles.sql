-- Texts go on naming a file by its address after they were copied with it. So that of a deleted file is kept as long as
-- a copy holds its bytes.
CREATE TABLE formerFiles (
  id INTEGER PRIMARY KEY,
  shortId TEXT NOT NULL UNIQUE,
  uuid TEXT NOT NULL UNIQUE,
  storageKey TEXT NOT NULL
);
CREATE INDEX formerFilesByStorageKey ON formerFiles (storageKey);

CREATE TRIGGER rememberDeletedFile AFTER DELETE ON files
WHEN EXISTS (SELECT 1 FROM files WHERE storageKey = old.storageKey)
BEGIN
  INSERT INTO formerFiles VALUES (old.id, old.shortId, old.uuid, old.storageKey);
END;

-- A file that was taken off its entry keeps its record, without the bytes.
CREATE TRIGGER rememberDiscardedFile AFTER UPDATE OF storageKey ON files
WHEN new.storageKey IS NULL AND EXISTS (SELECT 1 FROM files WHERE storageKey = old.storageKey)
BEGIN
  INSERT INTO formerFiles VALUES (old.id, old.shortId, old.uuid, old.storageKey);
END;

-- Once for all addresses of the same bytes, of which a list may have held thousands of copies.
CREATE TRIGGER forgetFormerFiles AFTER DELETE ON releasedBytes
WHEN NOT EXISTS (SELECT 1 FROM files WHERE storageKey = old.storageKey)
BEGIN
  DELETE FROM formerFiles WHERE storageKey = old.storageKey;
END;

-- Whoever asks for such a file has lists of their own, in which a copy may lie.
DROP INDEX filesByStorageKey;
CREATE INDEX filesByStorageKey ON files (storageKey, listId);
