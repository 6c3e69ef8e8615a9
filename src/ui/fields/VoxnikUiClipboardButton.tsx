import { t } from '@/localization/t';
import { Button } from '../buttons/Button';
import { copyWithToast } from './copyWithToast';

export function VoxnikUiClipboardButton({ getText }: { getText: () => string | null | undefined }) {
  return <Button icon="vx vx-copy" label={t('BUTTONS.COPY_TO_CLIPBOARD')} onClick={() => copyWithToast(getText())} />;
}
