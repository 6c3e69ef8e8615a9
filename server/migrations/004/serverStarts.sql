-- The last starts of a server on this data, by which devices notice that it has gone back to an earlier copy.
CREATE TABLE serverStarts (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  name TEXT NOT NULL,
  after TEXT NOT NULL
);
