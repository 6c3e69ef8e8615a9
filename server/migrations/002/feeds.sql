-- History grows for years. This holds all that a feed counts, filters and sorts by, so only its page is read.
CREATE INDEX activitiesByTime
ON activities (listId, coalesce(origin_created_at, created_at), type, isBulk, listEntryId, workspaceId, deprecated_at);
