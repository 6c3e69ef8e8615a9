import { useLayoutEffect } from 'preact/hooks';
import type { RouteTarget } from '@/platform/url/routeTargets';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { InlineDialogContainer } from '@/ui/dialogs/InlineDialogContainer';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { TemplateData } from './TemplateData';
import { categoryExit, detailsExit } from './useGalleryClosing';
import { VoxnikTemplatesCategoryDialog } from './VoxnikTemplatesCategoryDialog';
import { VoxnikTemplatesDetailsDialog } from './VoxnikTemplatesDetailsDialog';
import { VoxnikTemplatesDialog } from './VoxnikTemplatesDialog';
import './galleryScreens.css';

const containerKey = 'voxnik-templates-dialog';

interface PageProps {
  data: TemplateData;
  /** As it stands in the address. One that names nothing opens nothing. */
  id: string;
}

/**
 * Pages lie above each other in the order in which their components are rendered, so render a page after its parent.
 */
function usePage(dialog: () => DialogOpener | undefined, parentDialogIsMaster: boolean, exit: string) {
  useLayoutEffect(() => {
    const opener = dialog();
    opener?.open({ containerKey, parentDialogIsMaster }).catch(reportDialogFailure);
    return () => void opener?.cancel(exit);
  }, []);
}

export const Gallery = ({ data }: { data: TemplateData }) => (
  <InlineDialogContainer containerKey={containerKey} dialog={() => VoxnikTemplatesDialog(data)} />
);

export function CategoryPage({ data, id }: PageProps) {
  const category = data.categories.find(each => each.id === Number(id));
  usePage(() => category && VoxnikTemplatesCategoryDialog({ ...data, category }), true, categoryExit);
  return null;
}

export function TemplatePage({ data, id, parent }: PageProps & { parent: RouteTarget }) {
  const template = data.templates.find(each => each.id === Number(id));
  const isBesideMaster = parent.name === 'templates';
  usePage(() => template && VoxnikTemplatesDetailsDialog({ ...data, template, parent }), isBesideMaster, detailsExit);
  return null;
}
