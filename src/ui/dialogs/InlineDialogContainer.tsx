import { useLayoutEffect, useRef } from 'preact/hooks';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import type { DialogOpener } from './createDialog';
import { findDialogContainer } from './openDialogContainers';
import { reportDialogFailure } from './reportDialogFailure';

export interface InlineDialogContainerProps {
  /** Called once, for the first render. */
  dialog(): DialogOpener<unknown>;
  containerKey?: string;
}

/** Shows a dialog as part of the page; a phone shows it as a modal. */
export function InlineDialogContainer({ dialog, containerKey }: InlineDialogContainerProps) {
  const element = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const inlineContainer = element.current!;
    // An earlier screen's dialog may still be closing under this key, in an element that is gone.
    findDialogContainer(containerKey)?.destroy();
    const opener = dialog();
    const mode = voxnikIsOnMobilePhone ? 'modal' : 'inline';
    opener.open({ mode, inlineContainer, containerKey }).catch(reportDialogFailure);
    return () => void opener.cancel('inlineContainerDestroyed');
  }, []);
  return <div ref={element} class="voxnik-ui-inline-dialog-container" />;
}
