-- Mails that the mail host has not taken yet. They are sealed, since their links open accounts.
CREATE TABLE waitingMails (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  sealed TEXT NOT NULL,
  failures INTEGER NOT NULL DEFAULT 0,
  dueAt INTEGER NOT NULL
);
CREATE INDEX waitingMailsByDue ON waitingMails (dueAt);
