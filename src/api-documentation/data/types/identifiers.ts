/*
 * Defines the kinds of identifiers, and dates, as text or number structures with a description.
 * None has an example, so whoever builds one has to supply the value.
 */
import { number, text } from '../structures';

export const identifiers = {
  ID: { ...number(), description: 'A positive integer.' },
  ShortID: {
    ...text(),
    description: 'A unique text of 7 to 14 characters, at least one of them a letter. Upper and lower case differ.',
  },
  UUID: { ...text(), description: 'A version 4 UUID as defined by RFC 4122.' },
  AllId: {
    ...text(),
    description: "Any one of a record's three identifiers: its `ID`, its `ShortID` or its `UUID`.",
  },
  DateString: { ...text(), description: 'A date and time in ISO 8601, such as `2026-03-14T09:30:00.000Z`.' },
};
