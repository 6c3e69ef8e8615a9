-- The catalogue's backgrounds, which nobody owns, lie beside the uploaded ones. Their ids are stored in settings and lists.
CREATE TABLE allBackgrounds (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  shortId TEXT NOT NULL UNIQUE,
  uuid TEXT NOT NULL UNIQUE,
  userId INTEGER REFERENCES users ON DELETE CASCADE,
  listId INTEGER REFERENCES lists ON DELETE CASCADE,
  type INTEGER NOT NULL,
  theme INTEGER NOT NULL,
  style INTEGER NOT NULL,
  description TEXT,
  colorHex TEXT,
  fileId TEXT,
  previewFileShortId TEXT,
  resourceTags JSON TEXT NOT NULL DEFAULT '[]'
);
INSERT INTO allBackgrounds (id, shortId, uuid, userId, listId, type, theme, style, fileId)
SELECT id, shortId, uuid, userId, listId, iif(listId IS NULL, 3, 5), theme, style, fileId FROM backgrounds;

INSERT INTO allBackgrounds (id, shortId, uuid, type, theme, style, description, colorHex, fileId, resourceTags)
SELECT
  column1, 'backdrop' || column1, printf('00000000-0000-4000-8000-%012d', column1),
  column2, column3, column4, column5, column6, column7,
  replace(
    '[{"appType":"base","tag":"?"},{"appType":"todos","tag":"?"}]',
    '?',
    CASE column1 WHEN 1 THEN 'light-default' WHEN 2 THEN 'dark-default' ELSE 'visible' END
  )
FROM (VALUES
  (1, 0, 1, 0, 'Daylight', '#eaeef3', NULL),
  (2, 0, 0, 0, 'Night', '#131313', NULL),
  (3, 0, 1, 0, 'Sand', '#f0e6d6', NULL),
  (4, 0, 1, 0, 'Sage', '#d8e6d6', NULL),
  (5, 0, 1, 0, 'Sky', '#d3e4f5', NULL),
  (6, 0, 1, 0, 'Lavender', '#e1dcf3', NULL),
  (7, 0, 1, 0, 'Rose', '#f5dede', NULL),
  (8, 0, 0, 0, 'Slate', '#232a33', NULL),
  (9, 0, 0, 0, 'Pine', '#142a24', NULL),
  (10, 0, 0, 0, 'Navy', '#131f3a', NULL),
  (11, 0, 0, 0, 'Plum', '#291a33', NULL),
  (12, 0, 0, 0, 'Cocoa', '#2b1e1a', NULL),
  (101, 1, 4, 0, 'Alpine morning', '#c3c9e4', 'picture-101'),
  (102, 1, 4, 0, 'Misty forest', '#c5dbd0', 'picture-102'),
  (103, 1, 4, 0, 'Dunes', '#f1c9a2', 'picture-103'),
  (104, 1, 4, 0, 'Meadows', '#c9e4f3', 'picture-104'),
  (105, 1, 4, 0, 'Still lake', '#e6d3ea', 'picture-105'),
  (106, 1, 4, 0, 'Peach', '#f3d6dc', 'picture-106'),
  (107, 1, 4, 0, 'Lagoon', '#cfe8ea', 'picture-107'),
  (151, 1, 3, 0, 'Ridges at dusk', '#4c3a78', 'picture-151'),
  (152, 1, 3, 0, 'Northern lights', '#0a1c38', 'picture-152'),
  (153, 1, 3, 0, 'Moonlit sea', '#14264d', 'picture-153'),
  (154, 1, 3, 0, 'Forest at night', '#0f2f3d', 'picture-154'),
  (155, 1, 3, 0, 'Desert night', '#26214d', 'picture-155'),
  (156, 1, 3, 0, 'Afterglow', '#56507a', 'picture-156'),
  (157, 1, 3, 0, 'Deep water', '#0d2440', 'picture-157'),
  (201, 2, 1, 1, 'Dotted paper', '#f1eee6', 'picture-201'),
  (202, 2, 1, 1, 'Squared paper', '#edf1f6', 'picture-202'),
  (203, 2, 1, 1, 'Ripples', '#e0eeee', 'picture-203'),
  (204, 2, 1, 1, 'Linen', '#efe9df', 'picture-204'),
  (251, 2, 0, 1, 'Dotted board', '#18191c', 'picture-251'),
  (252, 2, 0, 1, 'Blueprint', '#12233d', 'picture-252'),
  (253, 2, 0, 1, 'Dark ripples', '#112224', 'picture-253'),
  (254, 2, 0, 1, 'Dark linen', '#1b1a1c', 'picture-254'),
  (301, 6, 2, 0, 'Light grid', '#0c141f', 'picture-301'),
  (302, 6, 5, 0, 'Digital rain', '#0d0e0e', 'picture-302'),
  (303, 6, 6, 0, 'Embers', '#130402', 'picture-303')
);

-- No id of a deleted upload comes again.
UPDATE sqlite_sequence SET seq = (SELECT seq FROM sqlite_sequence WHERE name = 'backgrounds') WHERE name = 'allBackgrounds';
DROP TABLE backgrounds;
ALTER TABLE allBackgrounds RENAME TO backgrounds;
CREATE INDEX backgroundsByUser ON backgrounds (userId);
CREATE INDEX backgroundsByList ON backgrounds (listId);
