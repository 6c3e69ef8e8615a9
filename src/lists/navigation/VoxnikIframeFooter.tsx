import { t } from '@/localization/t';
import { getAbsoluteMarketingPath, marketingPageIds } from '@/platform/url/getAbsoluteMarketingPath';
import { openInNewTab } from '@/shell/dom/openInNewTab';
import { Button } from '@/ui/buttons/Button';
import { Logo } from './Brand';
import './VoxnikIframeFooter.css';

/** Under a page that another site shows in a frame. The brand is a link where the server knows the product's site. */
export const VoxnikIframeFooter = () => (
  <footer class="voxnik-iframe-footer voxnik-panel">
    <a class="voxnik-brand" href={getAbsoluteMarketingPath(marketingPageIds.home)} target="_blank" rel="noreferrer">
      <Logo />
      <b>Voxnik</b>
    </a>
    <Button icon="vx vx-full-size" onClick={() => openInNewTab(location.href)}>
      {t('VIEW_LARGER_VERSION')}
    </Button>
  </footer>
);
