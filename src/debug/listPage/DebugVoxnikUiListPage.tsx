import { VoxnikSelectTheme } from '@/lists/backgrounds/pickers/VoxnikSelectTheme';
import { AuthenticationService } from '@/shell/services';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import { GalleryPage } from '../GalleryPage';
import { FormSections } from './FormSections';
import { RowSections } from './RowSections';
import { SelectionSections } from './SelectionSections';

export function DebugVoxnikUiListPage() {
  return (
    <GalleryPage>
      <FormSections />
      <RowSections />
      <SelectionSections />
      <Section header="Info">
        <Row kind="success" title="Success" />
        <Row kind="information" title="Information" />
        <Row kind="warning" title="Warning" />
        <Row kind="error" title="Error" />
      </Section>
      <Section header="Info With Icon">
        <Row kind="success" icon="vx vx-check" title="Success" />
        <Row kind="information" icon="vx vx-info" title="Information with icon" />
        <Row kind="warning" icon="vx vx-warning" title="Warning with icon" />
        <Row kind="error" icon="vx vx-warning" title="Error with icon" />
      </Section>
      <Section header="Onboarding" onboarding>
        <Row
          title="Custom Fields"
          subTitle={
            <>
              Some explanation for custom fields. <u>Learn more.</u>
            </>
          }
          right={<Icon name="vx vx-close" />}
        />
      </Section>
      {!AuthenticationService().isGuest() && <VoxnikSelectTheme />}
    </GalleryPage>
  );
}
