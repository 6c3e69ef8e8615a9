import { t } from '@/localization/t';
import { track } from '@/shell/track';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { helpLinks } from './helpLinks';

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
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    ),
  });
