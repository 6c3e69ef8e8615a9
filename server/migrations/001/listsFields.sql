CREATE INDEX elementsByChildList ON elements (elementData ->> 'childListUUID');

-- The order of a board's columns.
CREATE TABLE categorySortOrders (
  id INTEGER PRIMARY KEY,
  listId INTEGER NOT NULL REFERENCES lists ON DELETE CASCADE,
  elementId INTEGER NOT NULL UNIQUE REFERENCES elements ON DELETE CASCADE,
  sortedCategoryIds JSON TEXT NOT NULL
);
CREATE INDEX categorySortOrdersByList ON categorySortOrders (listId);
