-- A change of so many records that it is made in portions, between which others are served. What a stopped server
-- leaves unfinished, the next one goes on with, unless it has failed.
CREATE TABLE longChanges (
  id INTEGER PRIMARY KEY,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  -- The numbered save that asked for it.
  saveKey TEXT,
  request JSON TEXT NOT NULL,
  hasFailed BOOLEAN NOT NULL DEFAULT 0
);

-- In the order of their ids. The work is the request's own or a follow-up, and `outcome` null until it is done.
CREATE TABLE portions (
  id INTEGER PRIMARY KEY,
  longChangeId INTEGER NOT NULL REFERENCES longChanges ON DELETE CASCADE,
  work JSON TEXT,
  followUp JSON TEXT,
  outcome JSON TEXT
);
CREATE INDEX portionsOfChange ON portions (longChangeId);
