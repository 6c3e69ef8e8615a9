import type { ComponentType } from 'preact';
import { ObservableValue } from '@/shell/ObservableValue';
import type { CloseReason } from './DialogClosed';
import type { DialogContainer } from './DialogContainer';
import { stayOpen, type CloseHandler, type DialogHandle, type DialogProps } from './DialogHandle';
import type { DialogConfig } from './DialogOptions';

export interface PageContent {
  config: DialogConfig;
  body: ComponentType<DialogProps<unknown, unknown>>;
  data: unknown;
  resolve(result: unknown): void;
  reject(reason: CloseReason): void;
}

export interface DialogPage extends PageContent {
  readonly container: DialogContainer;
  readonly handle: DialogHandle<unknown>;
  readonly showHeader$: ObservableValue<boolean>;
  closeHandler: CloseHandler<unknown>;
  isClosed: boolean;
}

let pages = 0;

export function createDialogPage(container: DialogContainer, content: PageContent): DialogPage {
  const { mode, containerKey, dockableAs, showHeader, title } = content.config;
  const title$ = new ObservableValue(title);
  const page: DialogPage = {
    ...content,
    container,
    showHeader$: new ObservableValue(showHeader),
    closeHandler: ({ isSubmit, resolve, reject }) => (isSubmit ? resolve(null) : reject()),
    isClosed: false,
    handle: {
      id: ++pages,
      mode,
      containerKey,
      dockableAs,
      get isMaster() {
        return container.stack$.getValue().master === page;
      },
      docked$: container.docked$,
      showDockButton$: container.showDockButton$,
      showUndockButton$: container.showUndockButton$,
      submit: reason => container.close(page, 'submit', reason),
      cancel: reason => container.close(page, 'cancel', reason),
      submitWith: result => container.close(page, 'submit', 'submitButtonClicked', ({ resolve }) => resolve(result)),
      setCloseHandler: handler => void (page.closeHandler = handler),
      onSubmit(getResult) {
        page.closeHandler = ({ isCancel, reasonToClose, resolve, reject }) => {
          if (isCancel) return reject();
          const finish = (result: unknown) => result !== stayOpen && resolve(result);
          const result = getResult(reasonToClose);
          return result instanceof Promise ? result.then(finish) : finish(result);
        };
      },
      getTitle() {
        const title = title$.getValue();
        return typeof title === 'function' ? title() : title;
      },
      setTitle: title => title$.setValue(title),
      setHeaderVisibility: isShown => page.showHeader$.setValue(isShown),
      dock: () => container.dock(),
      undock: () => container.undock(),
      comeForward: () => container.comeForward(),
      setAside: isAside => container.isAside$.setValue(isAside),
    },
  };
  return page;
}
