import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import type { BackgroundPicker } from './createBackgroundPicker';

/** Stands in for the tiles until they have loaded. */
export function AwaitedBackgrounds({ picker }: { picker: BackgroundPicker }) {
  const failure = picker.failure$.getValue();
  if (!failure) return <Spinner block />;
  return (
    <ContentPlaceholder icon="vx vx-warning" title={describeError(failure.error)}>
      <Button kind="quiet" onClick={picker.load}>
        {t('BUTTONS.RETRY')}
      </Button>
    </ContentPlaceholder>
  );
}
