-- The sessions from which this one came by hand-overs.
ALTER TABLE sessions ADD COLUMN origins JSON TEXT NOT NULL DEFAULT '[]';
