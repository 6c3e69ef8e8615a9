import { createContext } from 'preact';
import { useContext } from 'preact/hooks';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { SubPageId } from '../pages/pageIds';

/** Opens a page above the one that holds the row. Given by each page's dialog. */
export const OpenPage = createContext<(id: SubPageId, title: string) => void>(() => {});

interface PageRowProps {
  page: SubPageId;
  /** The title of the opened page, and also the row's unless it has a label. */
  title: string;
  label?: string;
}

export function PageRow({ page, title, label = title }: PageRowProps) {
  const openPage = useContext(OpenPage);
  return (
    <VoxnikUiListRow
      kind="action"
      multiline
      title={label}
      disclosure
      aria-haspopup="dialog"
      onClick={() => openPage(page, title)}
    />
  );
}
