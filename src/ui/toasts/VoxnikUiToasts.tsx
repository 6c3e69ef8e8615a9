import { t } from '@/localization/t';
import { lazyComponent } from '@/shell/components/lazyComponent';
import { linkProps } from '@/shell/components/Link';
import { loader } from '@/shell/loader';
import { RouterService, ToastService } from '@/shell/services';
import { Button } from '../buttons/Button';
import { classNames } from '../classNames';
import { Icon } from '../icons/Icon';
import { Spinner } from '../icons/Spinner';
import type { Toast, ToastClickHandler, ToastContent } from './Toast';
import './VoxnikUiToasts.css';

const ToastDropdownButton = lazyComponent(
  loader(() => import('./ToastDropdownButton')),
  module => module.ToastDropdownButton,
);

const icons = { '': 'vx vx-info', success: 'vx vx-success', warning: 'vx vx-warning', error: 'vx vx-error' };

const dismiss: ToastClickHandler = (event, toast) => event.defaultPrevented || toast.dismiss();

/** The "Okay" button only dismisses the toast, even where a click on the toast opens something. */
const acknowledge: ToastClickHandler = (event, toast) => {
  event.stopPropagation();
  dismiss(event, toast);
};

const reload: ToastClickHandler = (event, toast) => {
  if (event.defaultPrevented) return;
  toast.dismiss();
  location.reload();
};

function addressOf(target: ToastContent['linkUiSref']) {
  if (!target) return undefined;
  return typeof target === 'string' ? RouterService().href(target) : RouterService().href(target.name, target.params);
}

function ToastButtons({ toast }: { toast: Toast }) {
  const content = toast.content$.getValue();
  const { showLinkButton, linkText, linkButtonTitle, customDropdown } = content;
  const calling = (handler: ToastClickHandler | undefined) => (event: MouseEvent) => void handler?.(event, toast);
  const onLinkClick = calling(content.onLinkButtonClicked ?? dismiss);
  const look = { kind: 'link', class: 'voxnik-ui-toast-button' } as const;

  return (
    <div class="voxnik-ui-toast-buttons">
      {showLinkButton && !linkText && (
        <a
          class="voxnik-button voxnik-button-link voxnik-button--icon voxnik-ui-toast-button"
          title={linkButtonTitle}
          aria-label={linkButtonTitle || content.title || content.message}
          {...linkProps(addressOf(content.linkUiSref), { onClick: onLinkClick })}
        >
          <Icon name="vx vx-link" />
        </a>
      )}
      {showLinkButton && linkText && (
        <Button {...look} title={linkButtonTitle} onClick={onLinkClick}>
          {linkText}
        </Button>
      )}
      {content.showOkayButton && (
        <Button
          {...look}
          icon={content.onOkayButtonClicked ? 'vx vx-check-ios' : 'vx vx-close'}
          label={content.okayButtonTitle ?? t('TOASTS.OKAY')}
          onClick={calling(content.onOkayButtonClicked ?? acknowledge)}
        />
      )}
      {content.showReloadButton && (
        <Button
          {...look}
          icon="vx vx-updated"
          label={content.reloadButtonTitle ?? t('TOASTS.RELOAD')}
          onClick={calling(content.onReloadButtonClicked ?? reload)}
        />
      )}
      {content.showCustomButton && (
        <Button
          {...look}
          icon={content.customButtonIcon}
          title={content.customButtonTitle}
          aria-label={content.customButtonText ? undefined : content.customButtonTitle}
          onClick={calling(content.onCustomButtonClicked)}
        >
          {content.customButtonText}
        </Button>
      )}
      {customDropdown && <ToastDropdownButton {...customDropdown} />}
    </div>
  );
}

function ToastView({ toast }: { toast: Toast }) {
  const { type = '', title, message, showSpinner, onClick = dismiss } = toast.content$.getValue();
  // The text is a button where the toast can be clicked, so that the keyboard can do the same.
  const Content = onClick ? 'button' : 'div';
  return (
    <div
      class={classNames('voxnik-ui-toast voxnik-raised', type && `voxnik-ui-toast-${type}`)}
      data-toast-id={toast.id}
      role={type === 'error' ? 'alert' : undefined}
      onMouseDown={event => event.preventDefault()}
      onClick={event => onClick && onClick(event, toast)}
    >
      {showSpinner ? <Spinner /> : <Icon name={icons[type]} />}
      <Content class="voxnik-ui-toast-content">
        {title && <span class="voxnik-ui-toast-title">{title}</span>}
        {message && <span class="voxnik-ui-toast-message">{message}</span>}
      </Content>
      <ToastButtons toast={toast} />
    </div>
  );
}

/** Stands once in the page. It is there while it is empty too: only then do screen readers speak what is added. */
export function VoxnikUiToasts() {
  return (
    <div class="voxnik-ui-toasts-container" aria-live="polite" keep-dialogs-open-on-click="">
      <div class="voxnik-ui-toasts">
        {ToastService()
          .getAll()
          .map(toast => (
            <ToastView key={toast.id} toast={toast} />
          ))}
      </div>
    </div>
  );
}
