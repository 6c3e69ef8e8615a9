import { t } from '@/localization/t';
import { getSupportUrl } from '@/platform/url/getSupportUrl';
import { UserFeedbackService } from '@/shell/services';
import { track } from '@/shell/track';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { MenuRow } from '@/ui/menus/MenuRow';
import { hasMenuRow } from '@/ui/menus/menuRows';
import { helpLinks } from './helpLinks';

/** The chat where there is one, else the support's page. */
function SupportSection() {
  if (hasMenuRow('supportChat', {})) {
    const isOn = UserFeedbackService().isChatVisible$.getValue();
    const state = <VoxnikUiSwitch readonly value={isOn} label={t('USER_NAVIGATION_DROPDOWN.CHAT_TOGGLE')} />;
    return (
      <VoxnikUiListSection>
        <MenuRow name="supportChat" context={{}} right={state} />
      </VoxnikUiListSection>
    );
  }
  const href = getSupportUrl();
  if (!href) return null;
  return (
    <VoxnikUiListSection>
      <VoxnikUiListRow icon="vx vx-comments" title={t('USER_NAVIGATION_DROPDOWN.CONTACT_SUPPORT')} href={href} />
    </VoxnikUiListSection>
  );
}

export const TodosHelpDialog = () =>
  createDialog({
    title: t('PROFILE.TABS.HELP'),
    isForm: false,
    dialogClassNames: ['voxnik-ui-dialog--small'],
    body: () => (
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>
            {helpLinks().map(({ icon, text, href, event }) => (
              <VoxnikUiListRow
                key={text}
                icon={icon}
                title={t(text)}
                href={href}
                onClick={() => event && track(event)}
              />
            ))}
            <MenuRow name="apiDocumentation" context={{}} />
          </VoxnikUiListSection>
          <SupportSection />
        </VoxnikUiList>
      </DialogContent>
    ),
  });
