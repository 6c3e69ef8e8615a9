import { FormattedText } from '@/platform/FormattedText';

interface Props {
  text: string | null | undefined;
  searchWords?: readonly string[];
  class?: string;
}

/** A text that is cut where the cell ends. */
export const CellLine = ({ text, searchWords, class: className = '' }: Props) =>
  text ? (
    <span class={`voxnik-one-line-ellipsis ${className}`}>
      {searchWords?.length ? <FormattedText {...{ text, searchWords }} /> : text}
    </span>
  ) : null;
