import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { Logo } from '@/lists/navigation/Brand';
import { t } from '@/localization/t';
import { globals } from '@/shell/globals';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { CloseReason } from '@/ui/dialogs/DialogClosed';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import type { DialogOptions } from '@/ui/dialogs/DialogOptions';
import { useDialog } from '@/ui/dialogs/useDialog';
import './GuestPage.css';

/** For a dialog that is the whole screen: a card over a picture. */
export const overPicture: DialogOptions = {
  showHeader: false,
  windowClassNames: ['voxnik-ui-dialog-window--centered-dialog-without-backdrop', 'voxnik-guest-window'],
};

interface GuestPageProps {
  heading: string;
  /** Under the heading. */
  lead?: ComponentChildren;
  /** For a page that was opened from another: the reasons for closing that lead back to it, besides the back button. */
  goesBackOn?: CloseReason[];
  children: ComponentChildren;
}

/** A page for signing in or registering. There is no screen behind it, so it stays until the address changes. */
export function GuestPage({ heading, lead, goesBackOn, children }: GuestPageProps) {
  const root = useRef<HTMLDivElement>(null);
  const title = useRef<HTMLHeadingElement>(null);

  const dialog = useDialog()!;
  dialog.setCloseHandler(({ isSubmit, reasonToClose, reject }) => {
    // Clicked later, because a dialog ignores everything else while its close handler runs.
    if (isSubmit) queueMicrotask(() => root.current?.querySelector<HTMLElement>('.voxnik-button-primary')?.click());
    else if (['stateChange', 'backButtonClicked', ...(goesBackOn ?? [])].includes(reasonToClose!)) reject();
  });

  // When a result replaces the form, its heading gets the focus, so that screen readers read it and Enter works on the
  // new page.
  const firstHeading = useRef(heading).current;
  useLayoutEffect(() => {
    dialog.setTitle(heading);
    if (heading !== firstHeading && document.activeElement === document.body) title.current?.focus();
  }, [heading]);

  return (
    <DialogContent>
      <DialogHeader title={null} cancelButton={null} submitButton={null} />
      <div ref={root} class="voxnik-guest-page">
        {!goesBackOn && (
          <p class="voxnik-guest-page__brand">
            <Logo size={24} />
            <b>Voxnik</b> {t(globals.appType === 'todos' ? 'APPS.TODOS.NAME' : 'APPS.BASE.NAME')}
          </p>
        )}
        <header>
          <h1 ref={title} tabIndex={-1}>
            {heading}
          </h1>
          {lead && <p class="voxnik-color-quiet">{lead}</p>}
        </header>
        {children}
      </div>
    </DialogContent>
  );
}
