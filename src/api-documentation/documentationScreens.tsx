/*
 * Connects the addresses of the documentation with its dialogs. `Browser` shows the list in place,
 * while `Details` opens the dialog for a state when it mounts and cancels it when it unmounts.
 */
import { useLayoutEffect } from 'preact/hooks';
import { goUpTo } from '@/platform/url/goUpTo';
import type { RouteParams } from '@/start/routes/State';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { InlineDialogContainer } from '@/ui/dialogs/InlineDialogContainer';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { ApiDocumentationDialog } from './ApiDocumentationDialog';
import { ApiDocumentationIntroductionDialog } from './ApiDocumentationIntroductionDialog';
import { ApiDocumentationRouteDialog } from './ApiDocumentationRouteDialog';
import { ApiDocumentationTypeDialog } from './ApiDocumentationTypeDialog';
import { apiDocumentationContainerKey as containerKey } from './documentationDialog';

export const Browser = () => <InlineDialogContainer containerKey={containerKey} dialog={ApiDocumentationDialog} />;

/**
 * The keys are the names of route states, and `DetailsState` is derived from them, so a new page
 * needs only an entry here to be accepted by `Details`.
 */
const dialogFor = {
  'apiDocumentation.overview': ({ page }: RouteParams) => ApiDocumentationIntroductionDialog({ page }),
  'apiDocumentation.type': ({ typeId }: RouteParams) => ApiDocumentationTypeDialog({ typeId }),
  'apiDocumentation.route': ({ group, route }: RouteParams) => ApiDocumentationRouteDialog({ group, route }),
};

export type DetailsState = keyof typeof dialogFor;

/** The page that an address names, beside the list or over it. An address that names nothing opens nothing. */
export function Details({ name, params }: { name: DetailsState; params: RouteParams }) {
  // The empty dependency list opens the dialog once per mount, so another page needs a new mount.
  useLayoutEffect(() => {
    // There is no opener for an address that names nothing, hence the `?.` here and in the
    // cleanup.
    const opener = dialogFor[name](params);
    opener?.open({ parentDialogIsMaster: true }).catch((error: unknown) => {
      // The address goes along, so that the same row opens the page again.
      if (error instanceof DialogClosed && error.reason === 'backButtonClicked')
        void goUpTo({ name: 'apiDocumentation', params: {} });
      else reportDialogFailure(error);
    });
    return () => void opener?.cancel(`${name}:onExit`);
  }, []);
  // The dialog is drawn by its container, not here.
  return null;
}
