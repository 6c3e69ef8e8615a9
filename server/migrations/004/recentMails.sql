-- One row for each mail of the last hour whose way has a limit.
CREATE TABLE recentMails (
  way TEXT NOT NULL,
  time INTEGER NOT NULL
);
CREATE INDEX recentMailsByWay ON recentMails (way, time);
CREATE INDEX recentMailsByTime ON recentMails (time);
