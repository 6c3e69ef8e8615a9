import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { CloseReason } from './DialogClosed';
import type { DialogMode } from './DialogOptions';

export interface CloseRequest<Result> {
  reasonToClose: CloseReason;
  isSubmit: boolean;
  isCancel: boolean;
  resolve(result: Result): void;
  reject(): void;
}

/**
 * Decides what happens when somebody wants to close the dialog. When it calls neither `resolve` nor `reject`, or fails,
 * the dialog stays open; a failure is reported. While a promise that it returns is pending, the container is busy and
 * ignores further attempts to close it.
 */
export type CloseHandler<Result> = (request: CloseRequest<Result>) => unknown;

/** The answer of `onSubmit` that leaves the dialog open, for instance to show what is wrong with the input. */
export const stayOpen = Symbol('stayOpen');

type Submitted<Result> = Result | typeof stayOpen;

/** A body's own dialog. Closing first cancels the pages above it; the promises tell when that is over, and never fail. */
export interface DialogHandle<Result = void> {
  readonly id: number;
  readonly mode: DialogMode;
  /** A dialog opened with this key becomes the next page. */
  readonly containerKey: string;
  readonly isMaster: boolean;
  readonly dockableAs: string | undefined;
  /** Begins as the option `title`. Called in markup, it subscribes that component. */
  getTitle(): string;
  readonly docked$: ReadOnlyObservableValue<boolean>;
  readonly showDockButton$: ReadOnlyObservableValue<boolean>;
  readonly showUndockButton$: ReadOnlyObservableValue<boolean>;

  submit(reason?: CloseReason): Promise<void>;
  cancel(reason?: CloseReason): Promise<void>;
  /** Submits with this result, without asking the close handler. */
  submitWith(result: Result): Promise<void>;
  /** Replaces the handler, so it may be called on every render. Without one, a submit resolves with null. */
  setCloseHandler(handler: CloseHandler<Result>): void;
  /** Sets the usual close handler: a cancel closes, a submit resolves with what `getResult` gives. */
  onSubmit(getResult: (reason: CloseReason) => Submitted<Result> | Promise<Submitted<Result>>): void;
  setTitle(title: string): void;
  setHeaderVisibility(showHeader: boolean): void;
  dock(): void;
  undock(): void;
  /** Shows a panel that others have displaced. False if it is on show already; else it can take the focus a frame later. */
  comeForward(): boolean;
  /**
   * Moves the dialog down until only its upper edge shows, so that something can be dragged out of it onto the page
   * behind.
   */
  setAside(isAside: boolean): void;
}

/** What the body of a dialog gets; `data` is what its `load` gave. */
export interface DialogProps<Result = void, Data = undefined> {
  dialog: DialogHandle<Result>;
  data: Data;
}
