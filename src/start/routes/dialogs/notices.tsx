import type { ComponentChildren } from 'preact';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { convertToNonPublicHref } from '@/platform/url/hosts';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import { RouterService, VoxnikHistoryService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

const browsers = [
  ['Google Chrome', 'fa fa-chrome', 'https://www.google.com/chrome/'],
  ['Mozilla Firefox', 'fa fa-firefox', 'https://www.mozilla.org/firefox/'],
  ['Apple Safari', 'fa fa-safari', 'https://www.apple.com/safari/'],
  ['Microsoft Edge', 'fa fa-edge', 'https://www.microsoft.com/edge'],
] as const;

/** Nothing lies behind it, so only leaving its address closes it. */
const createNotice = (title: string, text: ComponentChildren, rows: ComponentChildren) =>
  createDialog({
    title,
    body({ dialog }) {
      dialog.setCloseHandler(({ reasonToClose, reject }) => reasonToClose === 'stateChange' && reject());
      return (
        <DialogContent padded>
          <DialogHeader cancelButton={null} submitButton={null} />
          <p>{text}</p>
          <VoxnikUiList look="plain">
            <VoxnikUiListSection>{rows}</VoxnikUiListSection>
          </VoxnikUiList>
        </DialogContent>
      );
    },
  });

export const BrowserNotSupportedDialog = () =>
  createNotice(
    t('BROWSER_NOT_SUPPORTED.HEADING'),
    <Text id="BROWSER_NOT_SUPPORTED.TEXT" />,
    browsers.map(([name, icon, href]) => <VoxnikUiListRow key={name} title={name} icon={icon} href={href} />),
  );

/** Published lists have a host of their own, which knows no users. */
export function LoginNotSupportedDialog() {
  const isFramed = window.parent !== window;
  const { getLastState, getLastStateParams } = VoxnikHistoryService();
  const wanted = RouterService().href(getLastState() ?? 'index', getLastStateParams());
  return isFramed
    ? createNotice(
        t('LOGIN_NOT_SUPPORTED.HEADING'),
        t('LOGIN_NOT_SUPPORTED.TEXT'),
        <VoxnikUiListRow
          kind="action"
          icon="vx vx-link"
          title={t('LOGIN_NOT_SUPPORTED.OPEN_TAB')}
          href={convertToNonPublicHref(getAbsolutePath('login'))}
        />,
      )
    : createNotice(
        t('NAVIGATION.LOGIN'),
        t('LOGIN_NOT_SUPPORTED.ONLY_PUBLISHED'),
        <VoxnikUiListRow
          kind="action"
          icon="vx vx-profile"
          title={t('BUTTONS.CONTINUE')}
          href={convertToNonPublicHref(getAbsolutePath(wanted))}
          target="_self"
        />,
      );
}
