import type { ComponentType } from 'preact';
import { DialogClosed, type CloseReason } from './DialogClosed';
import type { DialogProps } from './DialogHandle';
import { completeOptions, mergeOptions, type DialogOptions } from './DialogOptions';
import type { DialogPage } from './DialogPage';
import { findDialogContainer, showDialogPage } from './openDialogContainers';

export interface DialogDefinition<Result = void, Data = undefined> extends DialogOptions {
  /** Runs at every opening. The dialog shows once it has settled; its failure is the failure of `open`. */
  load?(): Data | Promise<Data>;
  body: ComponentType<DialogProps<Result, Data>>;
}

type AnyDefinition = DialogDefinition<unknown, unknown>;

export interface DialogOpener<Result = void> {
  /** Resolves with the result, or is rejected with `DialogClosed`; a cancel that nobody waits for is no error. */
  open(options?: DialogOptions): Promise<Result>;
  /** Both act on the latest opening. A cancel also stops one that is still loading. */
  submit(reason?: CloseReason): Promise<void>;
  cancel(reason?: CloseReason): Promise<void>;
  readonly getDefinition: () => AnyDefinition | Promise<AnyDefinition>;
}

/** Describes a dialog; nothing shows before `open`. Both types are inferred from a body that takes `DialogProps`. */
export function createDialog<Result = void, Data = undefined>(
  definition: DialogDefinition<Result, Data>,
): DialogOpener<Result> {
  return createOpener(() => definition as AnyDefinition);
}

/** A further page always has the mode and the anchor of its container's first page. */
function configOf(defaults: DialogOptions, passed: DialogOptions) {
  const options = mergeOptions(defaults, passed);
  const { mode, toggleElement, inlineContainer } = findDialogContainer(options.containerKey)?.pages[0]?.config ?? {};
  return completeOptions(mergeOptions(options, { mode, toggleElement, inlineContainer }));
}

let isLastOpen = false;

/**
 * For a notice after which the page starts anew: what is still being loaded would open above it. Such a dialog has no
 * outcome, since nobody has answered it.
 */
export function openNoMoreDialogs(): void {
  isLastOpen = true;
}

export function createOpener<Result>(getDefinition: DialogOpener['getDefinition']): DialogOpener<Result> {
  let latest: { page?: DialogPage; callOff?(reason: CloseReason): void } = {};

  function open(passed: DialogOptions = {}) {
    let resolve: (result: Result) => void, fail: (error: unknown) => void;
    const outcome = new Promise<Result>((...settlers) => ([resolve, fail] = settlers));
    let isCalledOff = false;
    function reject(reason: CloseReason) {
      isCalledOff = true;
      outcome.catch(() => {});
      fail(new DialogClosed(reason));
    }
    const opening: typeof latest = (latest = { callOff: reject });

    // Without anything to wait for, the dialog is open when `open` returns.
    async function show() {
      const found = getDefinition();
      const { load, body, ...defaults } = found instanceof Promise ? await found : found;
      const data = load && !isCalledOff ? await load() : undefined;
      if (isCalledOff || isLastOpen) return;
      const config = configOf(defaults, passed);
      opening.page = showDialogPage({ config, body, data, reject, resolve: result => resolve(result as Result) });
      config.onToggle?.({ isOpen: true });
      const onClosed = () => config.onToggle?.({ isOpen: false });
      outcome.then(onClosed, onClosed);
    }
    show().catch(error => (error instanceof DialogClosed ? reject(error.reason) : fail(error)));
    return outcome;
  }

  return {
    open,
    submit: async reason => latest.page?.handle.submit(reason),
    cancel: async reason => (latest.page ? latest.page.handle.cancel(reason) : latest.callOff?.(reason)),
    getDefinition,
  };
}
