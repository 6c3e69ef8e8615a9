import type { DockMode } from './docks/dockSettings';

/** On a phone a modal fills the screen and a dropdown is a sheet from below. A docked dialog is inline. */
export type DialogMode = 'modal' | 'alert' | 'dropdown' | 'inline';

/** An element, or a place such as the pointer's. */
export type DropdownAnchor = Pick<Element, 'getBoundingClientRect'>;

/** Of the pages in one container, the first decides mode, buttons, docking and placement for all. */
export interface DialogOptions {
  /** Also the dialog's spoken name, and the label of the next page's back button. As a function it follows the language. */
  title?: string | (() => string);
  mode?: DialogMode;
  showHeader?: boolean;
  /** Cancel and Done in place of the close icon. Modals are forms unless they say otherwise. */
  isForm?: boolean;
  /** Done shows on this page, Back cancels it, and its submit closes the whole container. */
  isWizard?: boolean;
  /** For a wizard's page: its submit closes this page alone. */
  submitLeadsBack?: boolean;
  /**
   * A dialog opened from this one's rows stays open when this one closes, and is placed at the element that opened this
   * one.
   */
  isMenu?: boolean;
  onlyAcceptSubmitMultilineShortcut?: boolean;
  /**
   * The phone's back button submits this dialog even when it is the only page, so that an accidental swipe loses no
   * text.
   */
  backSubmits?: boolean;
  /** Dialogs with the same key are pages of one container. */
  containerKey?: string;
  /** Stays as a column beside the later pages, where there is room for that. */
  useAsMaster?: boolean;
  /** Replaces the pages beside the master. */
  parentDialogIsMaster?: boolean;

  dockableAs?: string;
  preferredDockMode?: DockMode;
  /** The dialog opens without the person having asked for it, so its fields don't take the focus at first. */
  comesByItself?: boolean;
  inlineContainer?: Element;
  shouldCloseOnClickOutsideInInlineMode?(click: { event: MouseEvent }): boolean;

  toggleElement?: DropdownAnchor;
  preferredDropdownPositionX?: 'left' | 'right';
  preferredDropdownPositionY?: 'top' | 'bottom';
  maxHeightInDropdownMode?: number | null;
  maxWidthInDropdownMode?: number | null;
  coverUpToggleElement?: boolean;
  showDropdownArrow?: boolean;

  windowClassNames?: string[];
  /** For sizes: `voxnik-ui-dialog--small`, `--large` and `--full-height`. */
  dialogClassNames?: string[];

  onToggle?(state: { isOpen: boolean }): void;
  /** Called for the first page of a container, when the container is taken down. */
  onBeforeDestroy?(): void;
  /** Called for the page that was the last to leave its container. */
  onClosingAnimationComplete?(reason: string | undefined): void;
}

const defaults = {
  title: '' as string | (() => string),
  mode: 'modal' as DialogMode,
  showHeader: true,
  preferredDockMode: 'innerRight' as DockMode,
  maxHeightInDropdownMode: 450 as number | null,
  maxWidthInDropdownMode: null as number | null,
  coverUpToggleElement: false,
  showDropdownArrow: true,
};

export type DialogConfig = DialogOptions & typeof defaults & { isForm: boolean; containerKey: string };

/** Option by option, the last source that has a value wins. */
export function mergeOptions<Options extends DialogOptions>(first: Options, ...later: DialogOptions[]): Options {
  const given = later.flatMap(source => Object.entries(source)).filter(([, value]) => value !== undefined);
  return { ...first, ...Object.fromEntries(given) };
}

let containers = 0;

export function completeOptions(options: DialogOptions): DialogConfig {
  const isForm = (options.mode ?? defaults.mode) === 'modal';
  const config = mergeOptions<DialogConfig>(
    { ...defaults, isForm, containerKey: `voxnik-dialog-${++containers}` },
    options,
  );
  if (config.mode === 'dropdown' && !config.toggleElement) throw new Error('A dropdown needs a toggleElement.');
  if (config.mode === 'inline' && !config.inlineContainer)
    throw new Error('An inline dialog needs an inlineContainer.');
  return config;
}
