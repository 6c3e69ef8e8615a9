CREATE TABLE users (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  shortId TEXT NOT NULL UNIQUE,
  uuid TEXT NOT NULL UNIQUE,
  fullname TEXT NOT NULL,
  username TEXT NOT NULL UNIQUE COLLATE NOCASE,
  initials TEXT NOT NULL,
  description TEXT,
  imageLink TEXT,
  isImagePreferred BOOLEAN NOT NULL DEFAULT 0,
  timezone TEXT NOT NULL DEFAULT 'UTC',
  locale TEXT NOT NULL DEFAULT 'en',
  isSuperAdmin BOOLEAN NOT NULL DEFAULT 0,
  userSettings JSON TEXT NOT NULL DEFAULT '{}',
  appSettings JSON TEXT NOT NULL DEFAULT '{}',
  appTypes JSON TEXT NOT NULL DEFAULT '[]',
  wantsNewsletter BOOLEAN NOT NULL DEFAULT 0,
  invited_by INTEGER REFERENCES users ON DELETE SET NULL,
  terms_accepted_at TEXT,
  privacy_policy_accepted_at TEXT,
  registered_at TEXT,
  created_at TEXT NOT NULL,
  updated_at TEXT NOT NULL
);

-- Apart from the user, so that no answer carries them by accident. Each is hashed or sealed.
CREATE TABLE credentials (
  id INTEGER PRIMARY KEY REFERENCES users ON DELETE CASCADE,
  passwordHash TEXT,
  apiKeyHash TEXT UNIQUE,
  sealedApiKey TEXT,
  sealedTokens TEXT,
  sealedTwoFactorSecret TEXT,
  twoFactorSetupExpires INTEGER,
  isTwoFactorEnabled BOOLEAN NOT NULL DEFAULT 0,
  lastTwoFactorStep INTEGER NOT NULL DEFAULT 0,
  backupCodeHashes JSON TEXT NOT NULL DEFAULT '[]'
);

CREATE TABLE emails (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  shortId TEXT NOT NULL UNIQUE,
  uuid TEXT NOT NULL UNIQUE,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  email TEXT NOT NULL COLLATE NOCASE,
  isPrimary BOOLEAN NOT NULL DEFAULT 0,
  isVerified BOOLEAN NOT NULL DEFAULT 0,
  created_at TEXT NOT NULL,
  updated_at TEXT NOT NULL,
  deprecated_at TEXT
);
CREATE INDEX emailsByAddress ON emails (email);
CREATE INDEX emailsByUser ON emails (userId);

CREATE TABLE sessions (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  tokenHash TEXT NOT NULL UNIQUE,
  expires INTEGER NOT NULL
);
CREATE INDEX sessionsByUser ON sessions (userId);

-- What a mail's link allows, once.
CREATE TABLE mailLinks (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  purpose TEXT NOT NULL,
  emailId INTEGER NOT NULL REFERENCES emails ON DELETE CASCADE,
  secretHash TEXT NOT NULL UNIQUE,
  expires INTEGER NOT NULL
);
CREATE INDEX mailLinksByEmail ON mailLinks (emailId);

CREATE TABLE devices (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  sealedToken TEXT NOT NULL,
  tokenHash TEXT NOT NULL UNIQUE,
  operatingSystem TEXT NOT NULL
);
