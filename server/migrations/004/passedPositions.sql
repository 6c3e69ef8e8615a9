-- The last position of a series on schedule whose time has come: {sequence, start, wallClock}. The next is found from there.
ALTER TABLE recurrenceRules ADD COLUMN passed JSON TEXT;
