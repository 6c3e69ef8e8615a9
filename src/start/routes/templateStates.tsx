import type { TemplateData } from '@/lists/templates/TemplateData';
import { t } from '@/localization/t';
import type { RouteTarget } from '@/platform/url/routeTargets';
import { describedError } from '@/shared/constants/errorCodes';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { ApiRestClient, RouterService, ToastService, VoxnikStore } from '@/shell/services';
import { failAsOffline, loadScreen, setTitles } from './resolveParts';
import type { Resolve } from './State';

type InGallery = Resolve<{ initialTemplateData: TemplateData }>;

const loadTemplates = () =>
  ApiRestClient()('GET templates').catch(async (error: unknown) => {
    if (await VoxnikStore().checkConnection()) throw error;
    return failAsOffline(describedError('NOT_AVAILABLE_OFFLINE', t('TEMPLATES.ERRORS.NOT_SUPPORTED_OFFLINE')));
  });

export const templates: Resolve = async ({ params, user, route$, childView }) => {
  const [{ Gallery }, answer] = await Promise.all([loadScreen('templates'), loadTemplates()]);
  const { templates, categoryDetails: categories, templateErrors } = answer;
  const data = { templates, categories, currentWorkspace: params.currentWorkspace };

  /** Beside the categories there is room for a page, which should not stay empty. */
  async function openFirstCategory() {
    await RouterService().settled();
    if (RouterService().stateName() !== 'templates' || !categories[0] || voxnikIsOnMobilePhone) return;
    void RouterService().go('templates.categories', { categoryId: categories[0].id }, { location: 'replace' });
  }

  return {
    view: (
      <>
        <Gallery data={data} />
        {childView}
      </>
    ),
    forChildren: { initialTemplateData: data },
    onEnter(scope) {
      setTitles(t('NAVIGATION.TEMPLATES'), { showHomeButton: true });
      scope.add(route$.stream(() => void openFirstCategory()));
      for (const error of user?.isSuperAdmin ? templateErrors : [])
        ToastService().create({
          type: 'error',
          title: 'Template definition error',
          message: String(error),
          showOkayButton: true,
        });
    },
  };
};

export const templateCategory: InGallery = async ({ params, inherited, childView }) => {
  const { CategoryPage } = await loadScreen('templates');
  return {
    view: (
      <>
        <CategoryPage data={inherited.initialTemplateData} id={params.categoryId} />
        {childView}
      </>
    ),
  };
};

export const templateDetails: InGallery = async ({ name, params: { categoryId, templateId }, inherited }) => {
  const { TemplatePage } = await loadScreen('templates');
  const parent: RouteTarget =
    name === 'templates.details'
      ? { name: 'templates', params: {} }
      : { name: 'templates.categories', params: { categoryId } };
  return { view: <TemplatePage data={inherited.initialTemplateData} id={templateId} parent={parent} /> };
};
