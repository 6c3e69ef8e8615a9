-- An outside app. Its uuid is the "client_id". One without a user is first-party: the service's own.
CREATE TABLE oAuthClients (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  uuid TEXT NOT NULL UNIQUE,
  userId INTEGER REFERENCES users ON DELETE CASCADE,
  name TEXT NOT NULL,
  redirectUri TEXT NOT NULL,
  isPublic BOOLEAN NOT NULL DEFAULT 0,
  url TEXT,
  privacyPolicyUrl TEXT,
  termsOfServiceUrl TEXT,
  secretHash TEXT NOT NULL,
  created_at TEXT NOT NULL
);
CREATE INDEX oAuthClientsByUser ON oAuthClients (userId);

-- An app's question that nobody has answered yet.
CREATE TABLE oAuthRequests (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  clientId INTEGER NOT NULL REFERENCES oAuthClients ON DELETE CASCADE,
  keyHash TEXT NOT NULL UNIQUE,
  redirectUri TEXT NOT NULL,
  prompt TEXT,
  codeChallenge TEXT,
  expires INTEGER NOT NULL
);
CREATE INDEX oAuthRequestsByClient ON oAuthRequests (clientId);

-- A person's consent to an app. Every code and token hangs on it, and goes with it.
CREATE TABLE oAuthGrants (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  userId INTEGER NOT NULL REFERENCES users ON DELETE CASCADE,
  clientId INTEGER NOT NULL REFERENCES oAuthClients ON DELETE CASCADE,
  created_at TEXT NOT NULL,
  UNIQUE (userId, clientId)
);
CREATE INDEX oAuthGrantsByClient ON oAuthGrants (clientId);

-- One code, and the refresh token that it was exchanged for: an app has one for each device.
CREATE TABLE oAuthConnections (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  uuid TEXT NOT NULL UNIQUE,
  grantId INTEGER NOT NULL REFERENCES oAuthGrants ON DELETE CASCADE,
  redirectUri TEXT NOT NULL,
  codeHash TEXT NOT NULL UNIQUE,
  codeChallenge TEXT,
  codeExpires INTEGER NOT NULL,
  refreshHash TEXT,
  updated_at TEXT NOT NULL
);
CREATE INDEX oAuthConnectionsByGrant ON oAuthConnections (grantId);

CREATE TABLE oAuthAccessTokens (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  connectionId INTEGER NOT NULL REFERENCES oAuthConnections ON DELETE CASCADE,
  tokenHash TEXT NOT NULL UNIQUE,
  expires INTEGER NOT NULL
);
CREATE INDEX oAuthAccessTokensByConnection ON oAuthAccessTokens (connectionId);
