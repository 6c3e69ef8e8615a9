import { useEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { useLatest } from '@/shell/components/useLatest';
import { Button } from '../buttons/Button';
import { Icon } from '../icons/Icon';
import './VoxnikUiAlert.css';

export interface VoxnikUiAlertProps {
  /** Nothing is shown without one. */
  message: string | null | undefined;
  type?: keyof typeof icons;
  closable?: boolean;
  /** Closes by itself this many milliseconds after it was built. */
  timeout?: number;
  onClose?: (event?: MouseEvent) => void;
}

const icons = { error: 'vx vx-warning', warning: 'vx vx-warning', success: 'vx vx-success', info: 'vx vx-info' };

/** A message in the flow of a form. Once closed, it comes back with the next message. */
export function VoxnikUiAlert({ message, type = 'error', closable = true, timeout = 0, onClose }: VoxnikUiAlertProps) {
  const [closedMessage, setClosedMessage] = useState<typeof message>(null);
  const close = useLatest((event?: MouseEvent) => {
    setClosedMessage(message);
    onClose?.(event);
  });
  useEffect(() => {
    if (!message) setClosedMessage(null);
  }, [message, closedMessage]);
  useEffect(() => {
    if (timeout <= 0) return;
    const timer = setTimeout(() => close.current(), timeout);
    return () => clearTimeout(timer);
  }, []);

  if (!message || message === closedMessage) return null;
  return (
    <div class={`voxnik-ui-alert voxnik-ui-alert-${type}`} role={type === 'error' ? 'alert' : 'status'}>
      <Icon name={icons[type]} />
      <div class="voxnik-ui-alert-message">{message}</div>
      {closable && (
        <Button
          size="small"
          icon="vx vx-close"
          class="voxnik-ui-alert-close-button"
          label={t('BUTTONS.CLOSE')}
          onClick={close.current}
        />
      )}
    </div>
  );
}
