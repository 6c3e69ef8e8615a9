-- Who somebody is at an outside provider, and the account that this opens.
CREATE TABLE providerLinks (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  uuid TEXT NOT NULL UNIQUE,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  provider TEXT NOT NULL,
  issuer TEXT NOT NULL,
  subject TEXT NOT NULL,
  vouchedAddress TEXT COLLATE NOCASE,
  ticketHash TEXT UNIQUE,
  ticketExpires INTEGER,
  created_at TEXT NOT NULL,
  UNIQUE (issuer, subject)
);
CREATE INDEX providerLinksByUser ON providerLinks (userId);
