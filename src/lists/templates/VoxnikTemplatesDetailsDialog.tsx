import { useEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { VoxnikLanguageService } from '@/localization/VoxnikLanguageService';
import { getPublicListUrl } from '@/platform/url/getPublicListUrl';
import type { RouteTarget } from '@/platform/url/routeTargets';
import type { Template } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { Link } from '@/shell/components/Link';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { AuthenticationService, RouterService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { Icon } from '@/ui/icons/Icon';
import { keptTemplate } from './keptTemplate';
import { referredTo, type TemplateData } from './TemplateData';
import { TemplatePicture } from './TemplatePicture';
import { TemplatesService } from './TemplatesService';
import { useGalleryClosing } from './useGalleryClosing';

interface Params extends Omit<TemplateData, 'templates'> {
  template: Template;
  /** Where Back leads. */
  parent: RouteTarget;
}

/** A folder's preview begins with its first published list, and offers the others. */
async function previewUrlOf({ listToClone, workspaceToClone }: Template) {
  if (listToClone)
    return getPublicListUrl({ listShortId: listToClone.shortId, listName: listToClone.name, hide: ['workspaceLists'] });
  const workspace = await WorkspacesAndListsLiveCache().getWorkspace({ id: workspaceToClone?.id });
  const list = workspace?.lists.find(({ isPublic }) => isPublic);
  return list && getPublicListUrl({ listShortId: list.shortId, listName: list.name });
}

/** The host of published lists knows only the browser's language. */
function inOwnLanguage(address: string | undefined) {
  if (!address) return undefined;
  const url = new URL(address);
  url.searchParams.set('lang', VoxnikLanguageService.getSelectedLanguage().key);
  return url.href;
}

function Preview({ template }: { template: Template }) {
  const [url, setUrl] = useState<string>();
  useEffect(
    () =>
      void previewUrlOf(template).then(
        address => setUrl(inOwnLanguage(address)),
        () => {},
      ),
    [],
  );
  if (!url) return null;
  if (!voxnikIsOnMobilePhone) return <iframe class="voxnik-templates__preview" title={template.name} src={url} />;
  return (
    <a class="voxnik-button voxnik-button--large voxnik-button-quiet" href={url} target="_blank" rel="noreferrer">
      <Icon name="vx vx-link" />
      {t('TEMPLATES.OPEN_PREVIEW')}
    </a>
  );
}

function Details({ dialog, template, categories, currentWorkspace, parent }: Params & { dialog: DialogHandle }) {
  useGalleryClosing(dialog, parent);
  const [isCopying, setIsCopying] = useState(false);
  const [uuid] = useState(newUuid);

  async function use() {
    if (isCopying) return;
    if (AuthenticationService().isGuest()) {
      keptTemplate.keep(template);
      return void RouterService().go('register');
    }
    setIsCopying(true);
    await TemplatesService.useTemplate({ template, uuid, currentWorkspace });
    setIsCopying(false);
  }

  return (
    <DialogContent class="voxnik-templates">
      {template.imageLarge && <TemplatePicture src={template.imageLarge} />}
      <h3>{template.name}</h3>
      <div class="voxnik-templates__tags">
        {referredTo(template.categoryUUIDReferences, categories).map(({ id, title }) => (
          <Link key={id} href={RouterService().href('templates.categories', { categoryId: id })}>
            {title}
          </Link>
        ))}
      </div>
      <p>{template.description}</p>
      <Button kind="primary" class="voxnik-button--large" busy={isCopying} onClick={() => void use()}>
        {t('TEMPLATES.USE_TEMPLATE_BUTTON')}
      </Button>
      <Preview template={template} />
    </DialogContent>
  );
}

export const VoxnikTemplatesDetailsDialog = (params: Params) =>
  createDialog({ title: params.template.name, body: ({ dialog }) => <Details dialog={dialog} {...params} /> });
