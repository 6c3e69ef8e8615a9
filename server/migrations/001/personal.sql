CREATE TABLE tagAssignments (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  uuid TEXT NOT NULL UNIQUE,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  listId INTEGER NOT NULL,
  listEntryId INTEGER NOT NULL REFERENCES entries ON DELETE CASCADE,
  tagIds JSON TEXT NOT NULL,
  updated_at TEXT NOT NULL,
  UNIQUE (listEntryId, userId)
);
CREATE INDEX tagAssignmentsByUser ON tagAssignments (userId, listId);

CREATE TABLE reminders (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  uuid TEXT NOT NULL UNIQUE,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  listId INTEGER NOT NULL,
  entryId INTEGER NOT NULL REFERENCES entries ON DELETE CASCADE,
  elementId INTEGER,
  "offset" TEXT,
  alarmDate TEXT,
  plannedDate TEXT,
  isPostponement BOOLEAN NOT NULL DEFAULT 0,
  hasFired BOOLEAN NOT NULL DEFAULT 0,
  checked_at TEXT,
  updated_at TEXT NOT NULL
);
CREATE INDEX remindersByUser ON reminders (userId);
CREATE INDEX remindersByEntry ON reminders (entryId);
CREATE INDEX remindersWaiting ON reminders (alarmDate) WHERE NOT hasFired AND checked_at IS NULL;

CREATE TABLE reminderTemplates (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  uuid TEXT NOT NULL UNIQUE,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  listId INTEGER NOT NULL REFERENCES lists ON DELETE CASCADE,
  elementId INTEGER NOT NULL,
  "offset" TEXT NOT NULL
);
CREATE INDEX reminderTemplatesByList ON reminderTemplates (listId);

-- To an entry, to what passes a filter, or with neither to the whole list.
CREATE TABLE subscriptions (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  listId INTEGER NOT NULL REFERENCES lists ON DELETE CASCADE,
  filterId INTEGER REFERENCES filters ON DELETE CASCADE,
  listEntryId INTEGER REFERENCES entries ON DELETE CASCADE
);
CREATE INDEX subscriptionsByEntry ON subscriptions (listEntryId, listId);
CREATE INDEX subscriptionsByUser ON subscriptions (userId);

-- `details` holds what is only shown, under the names of its time.
CREATE TABLE notifications (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  shortId TEXT NOT NULL,
  uuid TEXT NOT NULL UNIQUE,
  notificationType TEXT NOT NULL,
  receiverId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  appTypes JSON TEXT NOT NULL,
  isNew BOOLEAN NOT NULL DEFAULT 1,
  isRead BOOLEAN NOT NULL DEFAULT 0,
  workspaceId INTEGER,
  listId INTEGER REFERENCES lists ON DELETE CASCADE,
  listEntryId INTEGER,
  elementId INTEGER,
  activityId INTEGER,
  activityType INTEGER,
  reminderId INTEGER,
  details JSON TEXT NOT NULL,
  created_at TEXT NOT NULL,
  updated_at TEXT NOT NULL
);
CREATE INDEX notificationsByReceiver ON notifications (receiverId);
CREATE INDEX notificationsByEntry ON notifications (listEntryId);
