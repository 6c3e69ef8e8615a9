/*
 * Shows a text in a row that may span several lines, with a button that copies exactly that text,
 * and passes the other properties on to the row.
 */
import { VoxnikUiClipboardButton } from '@/ui/fields/VoxnikUiClipboardButton';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import './signIn.css';

interface Props {
  text: string;
  superTitle?: string;
  disabled?: boolean;
}

/** A text for the identity provider's own settings. */
export const CopyRow = ({ text, ...row }: Props) => (
  <VoxnikUiListRow
    {...row}
    multiline
    title={<span class="voxnik-organization-code">{text}</span>}
    right={<VoxnikUiClipboardButton getText={() => text} />}
  />
);
