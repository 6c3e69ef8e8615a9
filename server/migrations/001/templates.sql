-- The published workspace that holds a template's lists, by the template's number in the gallery.
CREATE TABLE templates (
  id INTEGER PRIMARY KEY,
  uuid TEXT NOT NULL UNIQUE,
  workspaceId INTEGER NOT NULL REFERENCES workspaces ON DELETE CASCADE
);
