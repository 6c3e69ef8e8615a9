import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import './relations.css';

export const LoadingRow = () => <VoxnikUiListRow title={<Spinner />} />;

export const LoadFailureRow = ({ retry }: { retry(): unknown }) => (
  <VoxnikUiListRow
    kind="error"
    multiline
    title={t('CONTROLS.REFERENCES.ERRORS.COULD_NOT_LOAD_REFERENCES')}
    onClick={() => void retry()}
  />
);

/** The first `step` of many items, and a row that shows as many more. */
export function useFirst<Item>(all: readonly Item[], step: number) {
  const [limit, setLimit] = useState(step);
  const moreRow = all.length > limit && (
    <VoxnikUiListRow
      kind="action"
      title={t('CONTROLS.REFERENCES.SHOW_MORE_REFERENCES')}
      onClick={() => setLimit(limit + step)}
    />
  );
  return { first: all.length > limit ? all.slice(0, limit) : all, moreRow };
}
