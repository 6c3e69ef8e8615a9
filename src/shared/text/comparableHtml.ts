/**
 * Markup for a comparison only. The editor writes quotation marks and links in its own way, also in lines that the
 * person does not touch.
 */
export const comparableHtml = (html: string): string =>
  html
    .replace(/'|&(?:quot|apos|#3[49]);/g, '"')
    .replace(/<a\b[^<>]*>/gi, link => `<a${link.match(/ (?:href|voxnik-inline)="[^"]*"/g)}>`);
