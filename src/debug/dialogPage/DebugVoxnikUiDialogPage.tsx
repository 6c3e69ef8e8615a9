import { useState } from 'preact/hooks';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { dockModes } from '@/ui/dialogs/docks/dockSettings';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { GalleryPage } from '../GalleryPage';
import { AppSection } from './AppSection';
import { DebugMasterDialog } from './DebugMasterDialog';
import { timedTestDialog } from './DebugTestDialog';
import { NameTestDialog } from './NameTestDialog';
import { OpenerRow } from './OpenerRow';
import { QuestionSections } from './QuestionSections';
import { ToastSection } from './ToastSection';

const sheetRows = () => (
  <>
    <Row title="If you click the first action button, the first action will be executed." />
    <Row kind="action" title="First Action" onClick={() => {}} />
    <Row kind="action" title="Second Action" onClick={() => {}} />
  </>
);

const planets = ['Mercury', 'Venus', 'Earth', 'Mars', 'Jupiter', 'Saturn', 'Uranus', 'Neptune'];

export function DebugVoxnikUiDialogPage() {
  const [name, setName] = useState({ firstName: 'Anna', lastName: 'Keller' });
  const [planet, setPlanet] = useState<string | null>('Earth');
  const selectPlanet = () =>
    VoxnikUiSelectDialog<string>({
      title: 'Planet',
      options: planets,
      initialOption: planet,
      getKeyForOption: String,
      getTitleForOption: String,
    });

  return (
    <GalleryPage>
      <Section header="Choose a mode">
        <OpenerRow label="Modal" mode="modal" open={timedTestDialog} />
        <OpenerRow label="Modal (Master Details)" mode="modal" useAsMaster open={DebugMasterDialog} />
        <OpenerRow label="Dropdown" mode="dropdown" open={timedTestDialog} />
        <OpenerRow label="Dropdown (Master Details)" mode="dropdown" useAsMaster open={DebugMasterDialog} />
        <VoxnikUiActionSheet title="Action Sheet" rows={sheetRows}>
          {toggle => <Row kind="action" title="Action Sheet" {...toggle} />}
        </VoxnikUiActionSheet>
        {!voxnikIsOnMobile && (
          <VoxnikUiActionSheet title="Context Menu" contextMenu rows={sheetRows}>
            {toggle => <Row title="Context Menu" right="Right click" {...toggle} />}
          </VoxnikUiActionSheet>
        )}
      </Section>
      <Section header="Two step data passing">
        <Row title={name.firstName} />
        <Row title={name.lastName} />
        <OpenerRow label="Edit" mode="dropdown" open={() => NameTestDialog(name)} onResult={setName} />
      </Section>
      <QuestionSections />
      <Section header="Selection with a search">
        <Row title={planet} />
        <OpenerRow label="Choose in a dropdown" mode="dropdown" open={selectPlanet} onResult={setPlanet} />
        <OpenerRow label="Choose in a modal" mode="modal" open={selectPlanet} onResult={setPlanet} />
      </Section>
      <Section header="Docks" footer="Dock a dialog by the button in its header. Inner panels move by their headers.">
        {dockModes.map(dockMode => (
          <OpenerRow
            key={dockMode}
            label={`Dockable ${dockMode}`}
            isForm={false}
            dockableAs={`gallery-${dockMode}`}
            preferredDockMode={dockMode}
            secondaryToggle
            open={timedTestDialog}
          />
        ))}
      </Section>
      <ToastSection />
      <AppSection />
    </GalleryPage>
  );
}
