import { useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { keepCurrentFocus } from '@/shell/input/pointerEvents';
import { PortalHost } from '@/shell/components/Portal';
import { useObserveSize } from '@/shell/dom/useObserveSize';
import { ObservableValue } from '@/shell/ObservableValue';
import { Button } from '../../buttons/Button';
import { Spinner } from '../../icons/Spinner';
import type { DialogContainer } from '../DialogContainer';
import type { DialogPage } from '../DialogPage';

function Title({ of, page }: { of: 'master' | 'details'; page: DialogPage | undefined }) {
  const title = page?.handle.getTitle();
  return (
    <div class="voxnik-ui-dialog__title">
      <PortalHost name={`voxnik-ui-dialog:title--${of}`}>{title && <h2>{title}</h2>}</PortalHost>
    </div>
  );
}

/** One button docks and undocks. A click on it does not take the focus, which stays in the page that is being moved. */
function DockButton({ container }: { container: DialogContainer }) {
  const undocks = container.showUndockButton$.getValue();
  if (!undocks && !container.showDockButton$.getValue()) return null;
  return (
    <Button
      icon={undocks ? 'vx vx-enlarge' : 'vx vx-dock-2'}
      label={t(undocks ? 'UNDOCK_DIALOG' : 'DOCK_DIALOG')}
      onMouseDown={keepCurrentFocus}
      onClick={() => (undocks ? container.undock() : container.dock())}
    />
  );
}

interface SubmitProps {
  isSubmitting: boolean;
  submit(): void;
  width$: ObservableValue<number>;
}

function Submit({ isSubmitting, submit, width$ }: SubmitProps) {
  const element = useRef<HTMLDivElement>(null);
  useObserveSize(element, { width$ });
  return (
    <div ref={element} class="voxnik-ui-dialog__submit" aria-busy={isSubmitting}>
      <PortalHost name="voxnik-ui-dialog:submit-button">
        <Button kind="primary" onClick={submit}>
          {t('BUTTONS.DONE')}
        </Button>
      </PortalHost>
      {isSubmitting && <Spinner />}
    </div>
  );
}

/** A container's header. While a submit runs, a spinner covers the button that submits. */
export function DialogBar({ container }: { container: DialogContainer }) {
  const { master, current, previous } = container.stack$.getValue();
  const { isForm, mode } = container.config;
  const isWizard = !!current?.config.isWizard;
  const [width$] = useState(() => new ObservableValue(0));
  const isSubmitting = container.closing$.getValue() === 'submit';
  const cancel = () => void container.closeBase('cancel', 'cancelButtonClicked');
  const submit = () => void container[isWizard ? 'closeTop' : 'closeBase']('submit', 'submitButtonClicked');

  return (
    <div class="voxnik-ui-dialog__header">
      {master && (
        <div class="voxnik-ui-dialog__master-header">
          <Title of="master" page={master} />
        </div>
      )}
      <div class="voxnik-ui-dialog__details-header">
        <div class="voxnik-ui-dialog__header-left">
          <DockButton container={container} />
          {isForm && !previous && !master && (
            <PortalHost name="voxnik-ui-dialog:cancel-button">
              <Button onClick={cancel}>{t('BUTTONS.CANCEL')}</Button>
            </PortalHost>
          )}
          {previous && (
            <PortalHost name="voxnik-ui-dialog:back-button">
              <Button
                kind="link"
                icon="vx vx-back-ios"
                class="voxnik-ui-dialog__back-button"
                style={{
                  '--title-length': current?.handle.getTitle().length ?? 0,
                  '--submit-width': `${isWizard ? width$.getValue() : 0}px`,
                }}
                busy={isSubmitting && !isWizard}
                onClick={() => void container.goBack()}
              >
                <span>{previous.handle.getTitle() || t('BUTTONS.BACK')}</span>
              </Button>
            </PortalHost>
          )}
        </div>
        <Title of="details" page={current} />
        <div class="voxnik-ui-dialog__header-right">
          {!isForm && !previous && mode !== 'inline' && (
            <Button icon="vx vx-close" label={t('BUTTONS.CLOSE')} onClick={cancel} />
          )}
          {(isWizard || (isForm && !previous)) && <Submit {...{ isSubmitting, submit, width$ }} />}
        </div>
      </div>
    </div>
  );
}
