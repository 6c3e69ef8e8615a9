-- Who was active when is counted from this alone. It also spares a person's deletion a look at the whole history.
CREATE INDEX activitiesByUser ON activities (userId, created_at);

-- All that is kept of a deleted account.
CREATE TABLE accountDeletions (deleted_at TEXT NOT NULL);
