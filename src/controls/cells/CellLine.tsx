import { FormattedText } from '@/platform/FormattedText';

interface Props {
  text: string | null | undefined;
  searchWords?: readonly string[];
  class?: string;
  title?: string;
  onClick?(): unknown;
}

/** A text that is cut off at the end of the cell. */
export const CellLine = ({ text, searchWords, class: className = '', ...others }: Props) =>
  text ? (
    <span class={`voxnik-one-line-ellipsis ${className}`} {...others}>
      {searchWords?.length ? <FormattedText {...{ text, searchWords }} /> : text}
    </span>
  ) : null;
