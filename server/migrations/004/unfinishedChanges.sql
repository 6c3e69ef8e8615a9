-- Without it, the long requests themselves would be read to find a person's changes.
CREATE INDEX changesOfPerson ON longChanges (userId, saveKey, hasFailed);

-- How often a portion that a stopped server had left was begun.
ALTER TABLE portions ADD COLUMN beginnings INTEGER NOT NULL DEFAULT 0;
