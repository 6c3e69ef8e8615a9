CREATE TABLE organizations (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  name TEXT NOT NULL,
  -- Mail domains in lower case. An identity provider speaks for their addresses alone.
  domains JSON TEXT NOT NULL DEFAULT '[]',
  showAsOrganization BOOLEAN NOT NULL DEFAULT 1,
  canUsersDeleteThemselves BOOLEAN NOT NULL DEFAULT 1,
  canUsersChangeTheirEmails BOOLEAN NOT NULL DEFAULT 1,
  canUsersChangeTheirNames BOOLEAN NOT NULL DEFAULT 1,
  canUsersChangeTheirUsernames BOOLEAN NOT NULL DEFAULT 1,
  canUsersLoginWithPassword BOOLEAN NOT NULL DEFAULT 1,
  canUsersLoginWithGoogle BOOLEAN NOT NULL DEFAULT 1,
  canUsersLoginWithFacebook BOOLEAN NOT NULL DEFAULT 1,
  canUsersLoginWithMicrosoft BOOLEAN NOT NULL DEFAULT 1,
  canUsersLoginWithTrello BOOLEAN NOT NULL DEFAULT 1,
  allowManualProvisioning BOOLEAN NOT NULL DEFAULT 1,
  samlIsEnabled BOOLEAN NOT NULL DEFAULT 0,
  samlLoginUrl TEXT,
  samlEntityId TEXT,
  samlCertificate TEXT,
  samlProvisionUsers BOOLEAN NOT NULL DEFAULT 0,
  scimIsEnabled BOOLEAN NOT NULL DEFAULT 0,
  -- The hash is for comparing, the sealed text for showing it to those who set the provider up.
  scimSecretHash TEXT,
  sealedScimSecret TEXT,
  created_at TEXT NOT NULL,
  updated_at TEXT NOT NULL
);

-- The id is the user's: a person belongs to one organization at most.
CREATE TABLE organizationMembers (
  id INTEGER PRIMARY KEY REFERENCES users ON DELETE CASCADE,
  organizationId INTEGER NOT NULL REFERENCES organizations ON DELETE CASCADE,
  isActive BOOLEAN NOT NULL DEFAULT 1,
  -- "saml" or "scim"; null for somebody who was created by hand or has joined.
  provisioned_by TEXT,
  -- What the identity provider calls the person.
  externalId TEXT,
  created_at TEXT NOT NULL,
  updated_at TEXT NOT NULL
);
CREATE INDEX membersByOrganization ON organizationMembers (organizationId);

CREATE TABLE organizationGroups (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  organizationId INTEGER NOT NULL REFERENCES organizations ON DELETE CASCADE,
  name TEXT NOT NULL,
  description TEXT,
  isAllUsers BOOLEAN NOT NULL DEFAULT 0,
  externalId TEXT,
  created_at TEXT NOT NULL,
  updated_at TEXT NOT NULL
);
CREATE INDEX groupsByOrganization ON organizationGroups (organizationId);

-- Either a user or a subgroup. The group of all users has a row for each of them.
CREATE TABLE groupMembers (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  groupId INTEGER NOT NULL REFERENCES organizationGroups ON DELETE CASCADE,
  userId INTEGER REFERENCES users ON DELETE CASCADE,
  subgroupId INTEGER REFERENCES organizationGroups ON DELETE CASCADE,
  UNIQUE (groupId, userId),
  UNIQUE (groupId, subgroupId)
);
CREATE INDEX groupMembersByUser ON groupMembers (userId);
CREATE INDEX groupMembersBySubgroup ON groupMembers (subgroupId);

CREATE UNIQUE INDEX listAccessesByGroup ON accesses (groupId, listId);
CREATE UNIQUE INDEX workspaceAccessesByGroup ON accesses (groupId, workspaceId);
CREATE UNIQUE INDEX organizationAccessesByGroup ON accesses (groupId, organizationId);
CREATE UNIQUE INDEX organizationAccessesByUser ON accesses (organizationId, userId);
CREATE INDEX workspacesByOrganization ON workspaces (organizationId);

ALTER TABLE activities ADD COLUMN organizationId INTEGER REFERENCES organizations ON DELETE CASCADE;
CREATE INDEX activitiesByOrganization ON activities (organizationId);

-- Whose invitation or request to join a link carries.
ALTER TABLE mailLinks ADD COLUMN organizationId INTEGER REFERENCES organizations ON DELETE CASCADE;
