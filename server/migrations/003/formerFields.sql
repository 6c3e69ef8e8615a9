-- A field as it was before each conversion, by which an edit that has waited on a device is still understood.
CREATE TABLE formerFields (
  elementId INTEGER NOT NULL REFERENCES elements (id) ON DELETE CASCADE,
  elementcategory INTEGER NOT NULL,
  elementData TEXT NOT NULL,
  PRIMARY KEY (elementId, elementcategory)
);
