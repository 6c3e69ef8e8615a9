import type { DetailsState } from '@/api-documentation/documentationScreens';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { RouterService } from '@/shell/services';
import { isThereEnoughSpaceForMasterAndDetails } from '@/ui/dialogs/DialogContainer';
import { loadScreen, setTitles } from './resolveParts';
import type { Resolve } from './State';

/** Beside the list there is room for a page, which should not stay empty. */
async function openFirstPage() {
  await RouterService().settled();
  const hasRoom = !voxnikIsOnMobilePhone && isThereEnoughSpaceForMasterAndDetails();
  if (hasRoom && RouterService().stateName() === 'apiDocumentation')
    void RouterService().go('apiDocumentation.overview', { page: 'introduction' }, { location: 'replace' });
}

export const apiDocumentation: Resolve = async ({ route$, childView }) => {
  const { Browser } = await loadScreen('apiDocumentation');
  return {
    view: (
      <>
        <Browser />
        {childView}
      </>
    ),
    onEnter(scope) {
      setTitles('API Documentation', { showHomeButton: true });
      scope.add(route$.stream(() => void openFirstPage()));
    },
  };
};

export const apiDocumentationDetails: Resolve = async ({ name, params }) => {
  const { Details } = await loadScreen('apiDocumentation');
  return { view: <Details name={name as DetailsState} params={params} /> };
};
