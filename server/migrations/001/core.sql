-- Columns are named like the keys of their records. BOOLEAN and JSON TEXT columns are converted by `table`.

-- The last time that was given out, in milliseconds.
CREATE TABLE clock (last INTEGER NOT NULL);
INSERT INTO clock VALUES (0);

-- The last numbered save of each device's store, and what came of it.
CREATE TABLE saves (
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  store TEXT NOT NULL,
  number INTEGER NOT NULL,
  outcome TEXT NOT NULL,
  PRIMARY KEY (userId, store)
) WITHOUT ROWID;

-- When something of a kind last changed for a person, removals included.
CREATE TABLE userChanges (
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  kind TEXT NOT NULL,
  changed_at TEXT NOT NULL,
  PRIMARY KEY (userId, kind)
) WITHOUT ROWID;
