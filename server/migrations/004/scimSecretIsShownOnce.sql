-- Whoever has just made the secret reads it once. After that its hash is enough.
ALTER TABLE organizations DROP COLUMN sealedScimSecret;
