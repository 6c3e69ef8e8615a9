import { DimensionsService } from '@/shell/device/DimensionsService';
import type { KeyLayer } from '@/shell/input/keyListenerStack';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import type { CloseReason } from './DialogClosed';
import type { CloseHandler } from './DialogHandle';
import type { DialogConfig, DialogMode } from './DialogOptions';
import { createDialogPage, type DialogPage, type PageContent } from './DialogPage';
import { DockService } from './docks/DockService';
import type { DockSettings } from './docks/dockSettings';
import { reportDialogFailure } from './reportDialogFailure';

type CloseKind = 'submit' | 'cancel';

export interface DialogStack {
  /** Bottom first. */
  all: DialogPage[];
  master?: DialogPage;
  /** The page on show beside the master, and the one that its back button leads to. */
  current?: DialogPage;
  previous?: DialogPage;
}

/**
 * The person's own reasons for closing. A panel closed for one of them stays closed; any other returns with its screen.
 */
const reasonsOfTheUser: CloseReason[] = [
  'submitButtonClicked',
  'submitShortcut',
  'cancelButtonClicked',
  'clickOutside',
  'escKeyPress',
  'toggleButtonClicked',
];

export function isThereEnoughSpaceForMasterAndDetails(): boolean {
  const { width, height } = DimensionsService.app$.getValue();
  return width > 650 && height > 500;
}

let containers = 0;

/**
 * The pages that share a container key, in a window or in a dock. It promises:
 * - Pages close from the top down, one close handler at a time. A page that stays open keeps everything below it open.
 * - A page that comes while others make room for it waits, and is turned away if one of them stays.
 * - Every page's outcome settles, at the latest when the container is taken down.
 * - A panel that the person has closed stays closed. Any other returns with its screen.
 */
export class DialogContainer {
  readonly id = ++containers;
  /** The first page's options, which hold for the whole container. */
  readonly config: DialogConfig;
  /** While the container fades out, this still holds its last page. */
  readonly stack$ = new ObservableValue<DialogStack>({ all: [] });
  readonly closing$ = new ObservableValue<CloseKind | null>(null);
  readonly isLeaving$ = new ObservableValue(false);
  readonly isAside$ = new ObservableValue(false);
  readonly dockSettings$ = new ObservableValue<DockSettings>({ dockMode: 'none', sortOrder: 0 });
  readonly mode$;
  readonly docked$;
  readonly showDockButton$;
  readonly showUndockButton$;
  /** Ends when the container has left the screen. */
  readonly scope = new Scope();

  /** The person has asked for the hidden panel, so it takes the focus once it shows. */
  isCalled = false;

  /** A panel in a dock has the keys together with the screen beside it. */
  readonly keyLayer: KeyLayer = () => (this.mode$.getValue() === 'inline' ? 0 : this.id);

  readonly #createdAt = Date.now();
  #replacing: Promise<void> | undefined;

  constructor(config: DialogConfig) {
    this.config = config;
    const { scope, stack$ } = this;
    const key = config.mode === 'inline' ? undefined : config.dockableAs;
    if (key) {
      DockService().updateDockSettings({ key, isOpen: true });
      scope.add(DockService().dockSettings$.stream(() => this.#place(key, this.dockSettings$.getValue().dockMode)));
    }
    const canDock = () => !!key && DockService().canDockAt(config.preferredDockMode);
    const docked$ = scope.ComputedObservableValue([this.dockSettings$], ({ dockMode }) => dockMode !== 'none');
    this.docked$ = docked$;
    this.mode$ = scope.ComputedObservableValue([docked$], (docked): DialogMode => (docked ? 'inline' : config.mode));
    this.showDockButton$ = scope.ComputedObservableValue(
      [docked$, stack$],
      (docked, { previous }) => !docked && !previous && canDock(),
    );
    this.showUndockButton$ = scope.ComputedObservableValue(
      [docked$, stack$],
      (docked, { previous }) => docked && !previous,
    );
  }

  get pages(): DialogPage[] {
    return this.stack$.getValue().all;
  }

  /**
   * True in the first half second. A click beside the dialog may then be the second half of a double click, and a new
   * page appears without a slide.
   */
  get isYoung(): boolean {
    return Date.now() - this.#createdAt < 500;
  }

  add(content: PageContent): DialogPage {
    const page = createDialogPage(this, content);
    if (this.#replacing) this.#inTurn(this.#replacing.then(() => this.#put(page)));
    else this.#inTurn(this.#put(page));
    return page;
  }

  async close(page: DialogPage, kind: CloseKind, reason: CloseReason, handler?: CloseHandler<unknown>): Promise<void> {
    if (page.isClosed) return;
    // A page that still waits to be shown has no body, so there is no close handler to ask.
    if (!this.pages.includes(page)) return this.#turnAway(page, reason);
    const children = this.pages.slice(this.pages.indexOf(page) + 1);
    if (children.length > 0 && !(await this.#cancelAll(children, reason))) return;

    let followUp: Promise<unknown> | undefined;
    await this.#ask(page, kind, reason, handler, () => {
      const { master, current } = this.stack$.getValue();
      const endsWizard = kind === 'submit' && page.config.isWizard && !page.config.submitLeadsBack;
      if (endsWizard) followUp = this.#cancelAll(this.pages, 'wizardHasBeenSubmitted');
      else if (master && !current) followUp = this.#cancelAll([master], reason);
    });
    await followUp;
  }

  closeBase(kind: CloseKind, reason: CloseReason): Promise<void> {
    return this.close(this.pages[0]!, kind, reason);
  }

  closeTop(kind: CloseKind, reason: CloseReason): Promise<void> {
    return this.close(this.pages.at(-1)!, kind, reason);
  }

  /** Going back keeps what was entered on the page, except in a wizard. */
  goBack(): Promise<void> {
    return this.closeTop(this.pages.at(-1)!.config.isWizard ? 'cancel' : 'submit', 'backButtonClicked');
  }

  dock(): void {
    const { dockableAs: key, preferredDockMode: dockMode } = this.config;
    if (key) DockService().updateDockSettings({ key, dockMode, isOpen: true });
  }

  undock(): void {
    const key = this.config.dockableAs;
    if (key && this.docked$.getValue()) DockService().updateDockSettings({ key, dockMode: 'none', isOpen: true });
  }

  /** True while other panels take the room of this one. */
  isHidden(): boolean {
    return DockService().isHidden(this.dockSettings$.getValue().dockMode);
  }

  /** Shows a hidden panel in place of others, or undocked if there is no room even so. False if it is not hidden. */
  comeForward(): boolean {
    if (!this.isHidden()) return false;
    this.isCalled = true;
    this.#place(this.config.dockableAs!);
    return true;
  }

  /** Takes the container down; pages that are still open are cancelled without being asked. */
  destroy(): void {
    if (this.scope.isDestroyed) return;
    for (const page of this.pages.toReversed()) this.#turnAway(page, undefined);
    this.isLeaving$.setValue(true);
    this.config.onBeforeDestroy?.();
    this.scope.destroy();
  }

  #place(key: string, present?: DockSettings['dockMode']) {
    const settings = DockService().getDockSettingsForKey(key, present);
    this.dockSettings$.setValue(settings);
    if (settings.dockMode !== present && !this.config.comesByItself) DockService().bringForward(settings.dockMode);
  }

  #inTurn(work: Promise<void> | void) {
    if (!work) return;
    const turn = work.then(() => {
      if (this.#replacing === turn) this.#replacing = undefined;
    });
    this.#replacing = turn;
  }

  #put(page: DialogPage): Promise<void> | void {
    const { all, master, current } = this.stack$.getValue();
    if (page.isClosed || this.isLeaving$.getValue()) return this.#turnAway(page, undefined);
    if (page.config.useAsMaster && !master) return this.#setPages([page, ...all]);
    if (!page.config.parentDialogIsMaster || !master || !current) return this.#setPages([...all, page]);
    return this.#cancelAll(all.slice(1), 'replacedDetailsDialogs').then(areClosed =>
      areClosed ? this.#put(page) : this.#turnAway(page, 'replacedDetailsDialogs'),
    );
  }

  #turnAway(page: DialogPage, reason: CloseReason) {
    if (page.isClosed) return;
    page.isClosed = true;
    page.reject(reason);
  }

  #setPages(all: DialogPage[]) {
    const master = all[0]?.config.useAsMaster && isThereEnoughSpaceForMasterAndDetails() ? all[0] : undefined;
    const details = master ? all.slice(1) : all;
    this.stack$.setValue({ all, master, current: details.at(-1), previous: details.at(-2) });
  }

  /** False when one of them stays open. */
  async #cancelAll(pages: DialogPage[], reason: CloseReason): Promise<boolean> {
    for (const page of pages.toReversed()) {
      await this.#ask(page, 'cancel', reason);
      if (!page.isClosed) return false;
    }
    return true;
  }

  async #ask(
    page: DialogPage,
    kind: CloseKind,
    reason: CloseReason,
    handler?: CloseHandler<unknown>,
    then?: () => void,
  ) {
    if (page.isClosed || this.closing$.getValue()) return;
    this.closing$.setValue(kind);
    let holdsLock = true;
    const unlock = () => {
      if (holdsLock) this.closing$.setValue(null);
      holdsLock = false;
    };
    // Unlocks before the promise settles, so that code which awaits this page's outcome can close the page below at
    // once.
    const finish = (settle: () => void) => {
      if (page.isClosed) return;
      page.isClosed = true;
      unlock();
      this.#remove(page, reason);
      settle();
      then?.();
    };

    try {
      const work = (handler ?? page.closeHandler)({
        reasonToClose: reason,
        isSubmit: kind === 'submit',
        isCancel: kind === 'cancel',
        resolve: result => finish(() => page.resolve(result)),
        reject: () => finish(() => page.reject(reason)),
      });
      if (work instanceof Promise) await work;
    } catch (error) {
      reportDialogFailure(error);
    }
    unlock();
  }

  #remove(page: DialogPage, reason: CloseReason) {
    const others = this.pages.filter(other => other !== page);
    if (others.length > 0) return this.#setPages(others);

    const key = this.config.dockableAs;
    if (key && reasonsOfTheUser.includes(reason)) DockService().updateDockSettings({ key, isOpen: false });
    this.scope.add(() => page.config.onClosingAnimationComplete?.(reason));
    this.isLeaving$.setValue(true);
  }
}
