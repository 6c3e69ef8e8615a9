export const textTypes = { PLAIN: 'plain', HTML: 'html', MARKDOWN: 'markdown' } as const;

export type TextType = (typeof textTypes)[keyof typeof textTypes];

export const decimalFormats = { DECIMAL_POINT: 0, DECIMAL_COMMA: 1 } as const;

/** A whole typed number, with or without groups of thousands; sources for `RegExp`. */
export const decimalPatterns = {
  POINT: '^[-+]?(?:(?:[1-9]\\d{0,2}(?:,\\d{3})+|\\d+)(?:\\.\\d*)?|\\.\\d+)$',
  COMMA: '^[-+]?(?:(?:[1-9]\\d{0,2}(?:\\.\\d{3})+|\\d+)(?:,\\d*)?|,\\d+)$',
} as const;

export const numberFormats = [
  { name: 'decimal', translateId: 'NUMBER_FORMATS.DECIMAL' },
  { name: 'integer', translateId: 'NUMBER_FORMATS.INTEGER' },
  { name: 'currency', translateId: 'NUMBER_FORMATS.CURRENCY' },
] as const;

export const dateFormats = { DMY_DOT: 'DD.MM.YYYY', DMY_SLASH: 'DD/MM/YYYY', MDY_SLASH: 'MM/DD/YYYY' } as const;

export const timeFormats = { CLOCK_12: 'h:mm A', CLOCK_24: 'HH:mm' } as const;

export const startOfTheWeekValues = { MONDAY: 'monday', SUNDAY: 'sunday' } as const;

/** As a date field's default: the time at which the entry is made. */
export const dateElementBusinessDataNow = 'now';
