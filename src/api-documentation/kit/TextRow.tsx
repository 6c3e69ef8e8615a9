import type { ComponentChildren } from 'preact';

/** A row to read: paragraphs, lists, a table, code. */
export const TextRow = ({ children }: { children: ComponentChildren }) => (
  <div class="voxnik-api-documentation__text">{children}</div>
);
