-- `entryId` and `template` are the series' newest entry. An `auto` rule makes its next one at `dueAt`.
CREATE TABLE recurrenceRules (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  listId INTEGER NOT NULL REFERENCES lists ON DELETE CASCADE,
  elementId INTEGER NOT NULL,
  entryId INTEGER NOT NULL,
  type TEXT NOT NULL,
  frequency TEXT NOT NULL,
  interval INTEGER NOT NULL,
  dateTimeStart TEXT NOT NULL,
  byDay JSON TEXT,
  byMonthDay JSON TEXT,
  count INTEGER,
  until TEXT,
  timezone TEXT NOT NULL,
  template JSON TEXT NOT NULL,
  dueAt INTEGER,
  created_by INTEGER REFERENCES users ON DELETE SET NULL,
  updated_at TEXT NOT NULL,
  deprecated_at TEXT
);
CREATE INDEX recurrenceRulesByList ON recurrenceRules (listId);
CREATE INDEX recurrenceRulesByDue ON recurrenceRules (dueAt) WHERE dueAt IS NOT NULL;

-- A row outlives its entry: each place in a series is filled once, ever.
CREATE TABLE occurrences (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  ruleId INTEGER NOT NULL REFERENCES recurrenceRules ON DELETE CASCADE,
  sequence INTEGER NOT NULL,
  entryUuid TEXT NOT NULL,
  UNIQUE (ruleId, sequence)
);
