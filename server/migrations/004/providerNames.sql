-- What the identity provider calls a member, which it asks for and compares with its own.
ALTER TABLE organizationMembers ADD COLUMN userName TEXT COLLATE NOCASE;
ALTER TABLE organizationMembers ADD COLUMN givenName TEXT;
ALTER TABLE organizationMembers ADD COLUMN familyName TEXT;
