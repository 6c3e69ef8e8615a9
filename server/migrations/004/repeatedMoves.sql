-- A uuid may have left two lists: earlier servers took that of a deleted list's entry again.
CREATE TABLE allEntryMoves (
  id INTEGER PRIMARY KEY,
  fromUuid TEXT NOT NULL,
  fromListId INTEGER NOT NULL,
  toUuid TEXT NOT NULL,
  toListId INTEGER NOT NULL,
  fieldMap JSON TEXT NOT NULL
);
INSERT INTO allEntryMoves SELECT * FROM entryMoves;
DROP TABLE entryMoves;
ALTER TABLE allEntryMoves RENAME TO entryMoves;
CREATE INDEX entryMovesByOrigin ON entryMoves (fromUuid);
CREATE INDEX entryMovesByArrival ON entryMoves (toUuid);
