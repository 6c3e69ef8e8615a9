-- An address that is told of what happens in one entry, list or workspace, or in all that its user can see.
CREATE TABLE webhooks (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  shortId TEXT NOT NULL UNIQUE,
  uuid TEXT NOT NULL UNIQUE,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  triggerType INTEGER NOT NULL,
  workspaceId INTEGER REFERENCES workspaces ON DELETE CASCADE,
  listId INTEGER REFERENCES lists ON DELETE CASCADE,
  listEntryId INTEGER REFERENCES entries ON DELETE CASCADE,
  sealedUrl TEXT NOT NULL,
  host TEXT NOT NULL,
  provider TEXT,
  locale TEXT NOT NULL,
  isOfProgram BOOLEAN NOT NULL
);
CREATE INDEX webhooksByUser ON webhooks (userId);
CREATE INDEX webhooksByWorkspace ON webhooks (workspaceId);
CREATE INDEX webhooksByList ON webhooks (listId, workspaceId);
CREATE INDEX webhooksByEntry ON webhooks (listEntryId);

-- Calls that no receiver has taken yet. They only name their records, which are read when a call leaves.
CREATE TABLE webhookCalls (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  webhookId INTEGER NOT NULL REFERENCES webhooks ON DELETE CASCADE,
  userId INTEGER NOT NULL,
  recordIds JSON TEXT NOT NULL,
  failures INTEGER NOT NULL DEFAULT 0,
  dueAt INTEGER NOT NULL
);
CREATE INDEX webhookCallsByDue ON webhookCalls (dueAt);
CREATE INDEX webhookCallsByWebhook ON webhookCalls (webhookId);
