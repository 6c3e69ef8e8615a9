/*
 * Turns the id of an overview page into its dialog, or into undefined when the id is unknown.
 * Pages receive `openPage` through the context, and so do the sub-pages it opens, which can
 * therefore open further ones above themselves.
 */
import type { ComponentType } from 'preact';
import { documentationDialog, openAbove } from './documentationDialog';
import { OpenPage } from './kit/PageRow';
import { apiDocumentationOverviewPages, type SubPageId } from './pages/pageIds';
import { overviewPages, subPages } from './pages/pages';

const openPage = (id: SubPageId, title: string) => openAbove(ApiDocumentationIntroductionSubPageDialog({ id, title }));

/**
 * Without a component the dialog has its title and an empty body.
 */
const pageDialog = (title: string, Page: ComponentType | undefined) =>
  documentationDialog(title, () => <OpenPage.Provider value={openPage}>{Page && <Page />}</OpenPage.Provider>);

const ApiDocumentationIntroductionSubPageDialog = ({ id, title }: { id: SubPageId; title: string }) =>
  pageDialog(title, subPages[id]);

export function ApiDocumentationIntroductionDialog({ page }: { page: string }) {
  const found = apiDocumentationOverviewPages.find(({ id }) => id === page);
  return found && pageDialog(found.title, overviewPages[found.id]);
}
