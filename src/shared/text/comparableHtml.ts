/**
 * Markup for a comparison only. The editor writes quotation marks and links in its own way, also in lines that the
 * person does not touch.
 */
export const comparableHtml = (html: string): string =>
  html
    .replace(/<a\b[^<>]*>/gi, link => link.replace(/ (?:rel|target)="[^"]*"/g, ''))
    .replace(/&(?:quot|#34);/g, '"')
    .replace(/&(?:apos|#39);/g, "'");
