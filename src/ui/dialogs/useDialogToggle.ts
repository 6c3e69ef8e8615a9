import { useContext, useLayoutEffect, useRef } from 'preact/hooks';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone, voxnikIsOnTablet } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import { useController } from '@/shell/useController';
import { useLatest } from '@/shell/components/useLatest';
import { anchorAtPointer } from './anchorAtPointer';
import type { DialogOpener } from './createDialog';
import type { CloseReason } from './DialogClosed';
import { mergeOptions, type DialogMode, type DialogOptions, type DropdownAnchor } from './DialogOptions';
import { DockService } from './docks/DockService';
import { openDialogContainers$, topDialogContainer } from './openDialogContainers';
import { reportDialogFailure } from './reportDialogFailure';
import { NearestDialogPage } from './useDialog';

/** Dialog options that are given here override those of the dialog's definition. */
export interface DialogToggleOptions<Result> extends Omit<DialogOptions, 'parentDialogIsMaster'> {
  /** Asked at every opening; null opens nothing. */
  open(): DialogOpener<Result> | null | Promise<DialogOpener<Result> | null>;
  /** Not called for a cancel. A failure is reported. */
  onResult?(result: Result): unknown;
  modeOnMobile?: DialogMode;
  modeOnMobilePhone?: DialogMode;
  modeOnTablet?: DialogMode;
  /** Opens with a right click, at the pointer. Phones and tablets have none. */
  contextMenu?: boolean;
  /**
   * For a second opener of a dockable dialog: it does not reopen the panel at the start, and stays visible while it is
   * docked.
   */
  secondaryToggle?: boolean;
  /** True opens at once. An observable opens and closes the dialog, and follows it. */
  isOpen?: boolean | ObservableValue<boolean>;
  /** In a master page: opens at once, so that the side beside it is not empty. */
  initialDetailsDialog?: boolean;
  disabled?: boolean;
}

/**
 * To be spread on the element that opens the dialog. Inside it, the attribute `voxnik-ui-dialog-toggle-ignore` marks
 * what does something else when clicked, and `voxnik-ui-dialog-toggle-anchor` what a dropdown points at.
 */
export interface ToggleProps {
  ref(element: HTMLElement | null): void;
  onClick?(event: MouseEvent): void;
  onContextMenu?(event: MouseEvent): void;
  'aria-haspopup'?: 'dialog' | 'menu';
  'aria-expanded'?: boolean;
  hidden?: boolean;
}

export interface Toggle {
  props: ToggleProps;
  /** True from the click on the toggle, while code and data may still be loading, until the dialog has closed. */
  isOpen: boolean;
  open(anchor?: DropdownAnchor): void;
  submit(reason?: CloseReason): void;
  cancel(reason?: CloseReason): void;
}

function modeOnThisDevice(options: DialogToggleOptions<unknown>) {
  if (options.contextMenu) return 'dropdown';
  const onThisKind = voxnikIsOnMobilePhone ? options.modeOnMobilePhone : voxnikIsOnTablet && options.modeOnTablet;
  return onThisKind || (voxnikIsOnMobile && options.modeOnMobile) || options.mode;
}

const panelOf = (key: string | undefined) =>
  key ? openDialogContainers$.getValue().find(({ config }) => config.dockableAs === key) : undefined;

/**
 * Reopens a panel that could not open, or was closed, while its dock had no room. Waits until other dialogs have closed.
 */
function followRoom(key: string, restore: () => void) {
  const docks = DockService();
  let isAway = docks.isDisplaced(key);
  return ObservableValue.onChange([docks.arrangement$, openDialogContainers$], () => {
    if (isAway === docks.isDisplaced(key) || topDialogContainer()) return;
    isAway = !isAway;
    // A dropdown that has just closed informs its toggle only a moment later.
    if (!isAway) setTimeout(() => docks.getDockSettingsForKey(key).isOpen && restore());
  });
}

/** Makes an element the opener of a dialog: a click opens it, a second one submits it, and it ends with the component. */
export function useDialogToggle<Result>(options: DialogToggleOptions<Result>): Toggle {
  const page = useContext(NearestDialogPage);
  const { contextMenu, dockableAs, secondaryToggle, containerKey } = options;
  const parentDialogIsMaster = !!page && containerKey === page.handle.containerKey && page.handle.isMaster;
  const isOff = !!contextMenu && voxnikIsOnMobile;
  const latest = useLatest({ options, parentDialogIsMaster });
  const element = useRef<HTMLElement | null>(null);

  const toggle = useController(scope => {
    const isOpen$ = new ObservableValue(false);
    const isShown$ = dockableAs
      ? scope.ComputedObservableValue(
          [isOpen$, openDialogContainers$, DockService().arrangement$],
          isOpen => isOpen && !panelOf(dockableAs)?.isHidden(),
        )
      : isOpen$;
    const menu = page?.config.isMenu ? page.config : undefined;
    let opener: DialogOpener<Result> | null = null;

    async function open(anchor?: DropdownAnchor, comesByItself?: boolean) {
      const { options, parentDialogIsMaster } = latest.current;
      if (isOff || options.disabled) return;
      const panel = panelOf(dockableAs);
      if (!comesByItself && panel?.comeForward()) return;
      if (isOpen$.getValue()) return;
      const own = element.current?.querySelector('[voxnik-ui-dialog-toggle-anchor]') ?? element.current ?? undefined;
      const passed = mergeOptions<DialogOptions>(options, {
        mode: modeOnThisDevice(options),
        useAsMaster: !!options.useAsMaster,
        parentDialogIsMaster,
        toggleElement: anchor ?? options.toggleElement ?? menu?.toggleElement ?? own,
        showDropdownArrow: contextMenu ? false : undefined,
        comesByItself,
      });
      const stopGuarding = contextMenu ? listen(document.body, 'contextmenu', event => event.preventDefault()) : null;
      isOpen$.setValue(true);
      let result: Result;
      try {
        const found = options.open();
        opener = found instanceof Promise ? await found : found;
        if (!opener || (scope.isDestroyed && !menu)) return;
        result = await opener.open(passed);
      } finally {
        opener = null;
        stopGuarding?.();
        isOpen$.setValue(false);
      }
      await latest.current.options.onResult?.(result);
    }

    if (!menu) scope.add(() => void opener?.cancel('toggleButtonDestroyed'));
    return {
      /** False while other panels take the room of this one. */
      isShown$,
      ref: (node: HTMLElement | null) => void (element.current = node),
      open: (anchor?: DropdownAnchor) => void open(anchor).catch(reportDialogFailure),
      restore: () => void open(undefined, true).catch(reportDialogFailure),
      submit: (reason?: CloseReason) => void opener?.submit(reason),
      cancel: (reason?: CloseReason) => void opener?.cancel(reason),
    };
  });

  useLayoutEffect(() => {
    const { isOpen, initialDetailsDialog } = options;
    const wasLeftOpen = dockableAs && !secondaryToggle && DockService().getDockSettingsForKey(dockableAs).isOpen;
    if (wasLeftOpen) toggle.restore();
    else if (isOpen === true || (initialDetailsDialog && parentDialogIsMaster)) toggle.open();
    if (typeof isOpen !== 'object') return;

    if (isOpen.getValue()) toggle.open();
    const stopTelling = toggle.isShown$.stream(value => isOpen.setValue(value));
    const stopFollowing = isOpen.onChange(value => {
      if (value) toggle.open();
      else if (toggle.isShown$.getValue()) toggle.submit('toggleButtonClicked');
      if (value) isOpen.setValue(toggle.isShown$.getValue());
    });
    return () => {
      stopTelling();
      stopFollowing();
      isOpen.setValue(false);
    };
  }, []);

  useLayoutEffect(() => (dockableAs && !secondaryToggle ? followRoom(dockableAs, toggle.restore) : undefined), []);

  const isOpen = toggle.isShown$.getValue();
  const panel = panelOf(dockableAs);
  const isDocked = !!panel?.docked$.getValue() && !panel.isHidden();

  // Set here and not among the props, which would replace the element's own classes.
  useLayoutEffect(() => {
    const classes = element.current?.classList;
    classes?.toggle('voxnik-ui-dialog-toggle--open', isOpen);
    classes?.toggle('voxnik-ui-dialog-toggle--parent-is-master', parentDialogIsMaster);
    classes?.toggle('voxnik-ui-dialog-toggle--passive', isDocked && !!secondaryToggle);
  });

  function onPress(event: MouseEvent) {
    if (event.defaultPrevented || (event.target as Element).closest('[voxnik-ui-dialog-toggle-ignore]')) return;
    event.preventDefault();
    element.current ??= event.currentTarget as HTMLElement;
    if (!toggle.isShown$.getValue()) toggle.open(contextMenu ? anchorAtPointer(event) : undefined);
    else if (!parentDialogIsMaster) toggle.submit('toggleButtonClicked');
  }

  const props: ToggleProps = contextMenu
    ? { ref: toggle.ref, onContextMenu: isOff ? undefined : onPress }
    : {
        ref: toggle.ref,
        onClick: onPress,
        'aria-haspopup': options.isMenu ? 'menu' : 'dialog',
        'aria-expanded': isOpen,
        hidden: isDocked && !secondaryToggle,
      };
  return { props, isOpen, open: toggle.open, submit: toggle.submit, cancel: toggle.cancel };
}
