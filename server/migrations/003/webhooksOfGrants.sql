-- A webhook that an outside app has registered ends with the person's consent to that app.
ALTER TABLE webhooks ADD COLUMN grantId INTEGER REFERENCES oAuthGrants ON DELETE CASCADE;
CREATE INDEX webhooksByGrant ON webhooks (grantId);
