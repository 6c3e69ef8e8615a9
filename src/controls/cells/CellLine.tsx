/** A text that is cut where the cell ends. */
export const CellLine = ({ text, class: className = '' }: { text: string | null | undefined; class?: string }) =>
  text ? <span class={`voxnik-one-line-ellipsis ${className}`}>{text}</span> : null;
