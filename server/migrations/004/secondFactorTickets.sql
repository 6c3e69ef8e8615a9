-- Tickets for the second factor last for minutes, and are held in memory.
CREATE TABLE linksWithoutTickets (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  uuid TEXT NOT NULL UNIQUE,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  provider TEXT NOT NULL,
  issuer TEXT NOT NULL,
  subject TEXT NOT NULL,
  vouchedAddress TEXT COLLATE NOCASE,
  created_at TEXT NOT NULL,
  UNIQUE (issuer, subject)
);
INSERT INTO linksWithoutTickets SELECT id, uuid, userId, provider, issuer, subject, vouchedAddress, created_at FROM providerLinks;
DROP TABLE providerLinks;
ALTER TABLE linksWithoutTickets RENAME TO providerLinks;
CREATE INDEX providerLinksByUser ON providerLinks (userId);
