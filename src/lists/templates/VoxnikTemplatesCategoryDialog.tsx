import { imageUrl } from '@/platform/url/imageUrl';
import type { Template, TemplateCategory } from '@/shared/records/list';
import { Link } from '@/shell/components/Link';
import { RouterService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { referredTo } from './TemplateData';
import { TemplatePicture } from './TemplatePicture';
import { useGalleryClosing } from './useGalleryClosing';

interface Params {
  category: TemplateCategory;
  templates: Template[];
}

function Category({ dialog, category, templates }: Params & { dialog: DialogHandle }) {
  useGalleryClosing(dialog, { name: 'templates', params: {} });
  const [fileId] = category.icon;
  const hrefOf = ({ id }: Template) =>
    RouterService().href('templates.categories.template', { categoryId: category.id, templateId: id });
  return (
    <DialogContent class="voxnik-templates">
      {fileId && <TemplatePicture src={imageUrl({ fileId, listId: category.listId ?? undefined })} />}
      <h3>{category.title}</h3>
      <p>{category.description}</p>
      <div class="voxnik-templates__tiles">
        {referredTo(category.templateUUIDReferences, templates).map(template => (
          <Link key={template.id} href={hrefOf(template)}>
            {template.imageSmall && <TemplatePicture src={template.imageSmall} />}
            <span class="voxnik-templates__name">{template.name}</span>
          </Link>
        ))}
      </div>
    </DialogContent>
  );
}

export const VoxnikTemplatesCategoryDialog = (params: Params) =>
  createDialog({ title: params.category.title, body: ({ dialog }) => <Category dialog={dialog} {...params} /> });
