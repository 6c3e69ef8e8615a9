-- A device that hears of two orders in the wrong sequence keeps the later one.
ALTER TABLE categorySortOrders ADD COLUMN updated_at TEXT;
