import { useState } from 'preact/hooks';
import { VoxnikUserCalendarViewHeader } from '@/addons/userCalendar/VoxnikUserCalendarViewHeader';
import type { FileRecord } from '@/shared/records/entry';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiColorPicker } from '@/ui/colors/VoxnikUiColorPicker';
import { VoxnikUiCheckbox } from '@/ui/controls/VoxnikUiCheckbox';
import { VoxnikUiRadio } from '@/ui/controls/VoxnikUiRadio';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { VoxnikUiTabs } from '@/ui/controls/VoxnikUiTabs';
import { VoxnikUiFileUpload } from '@/ui/files/VoxnikUiFileUpload';
import { Icon } from '@/ui/icons/Icon';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { GalleryPage } from '../GalleryPage';
import { CellSection } from './CellSection';
import { DateSection } from './DateSection';
import { DragSection, LongListSection } from './DragSections';
import { FieldSections } from './FieldSections';
import { GridSection } from './GridSection';
import { OlderViewSections } from './lateSections';

const people = ['Anna Keller', 'Bert Lang', 'Clara Moss'].map((fullname, id) => ({
  id,
  fullname,
  initials: fullname.replaceAll(/[^A-Z]/g, ''),
}));

function ButtonSection() {
  const [isSelected, setSelected] = useState(true);
  return (
    <Section header="Buttons">
      <div class="voxnik-gallery__specimens">
        <Button kind="primary">Primary</Button>
        <Button kind="danger">Danger</Button>
        <Button kind="quiet">Quiet</Button>
        <Button kind="link">Link</Button>
        <Button>Plain</Button>
        <Button icon="vx vx-more2" label="Only an icon" />
        <Button
          icon="vx vx-filter"
          label="Stays pressed"
          selected={isSelected}
          onClick={() => setSelected(!isSelected)}
        />
        <Button kind="primary" busy>
          Busy
        </Button>
        <Button kind="primary" disabled>
          Disabled
        </Button>
        <Button kind="quiet" size="small">
          Small
        </Button>
        <Button kind="quiet" size="large">
          Large
        </Button>
      </div>
    </Section>
  );
}

function ChoiceSection() {
  const [size, setSize] = useState('Short');
  const [color, setColor] = useState<string>();
  return (
    <Section header="Choices">
      <VoxnikUiTabs label="Period" tabs={['Day', 'Week', 'Month', 'Year']} isDisabled={tab => tab === 'Year'} />
      <div class="voxnik-gallery__specimens">
        <VoxnikUiCheckbox>Checkbox</VoxnikUiCheckbox>
        {['Short', 'Tall'].map(each => (
          <VoxnikUiRadio key={each} name="size" value={each === size} onChange={() => setSize(each)}>
            {each}
          </VoxnikUiRadio>
        ))}
        <VoxnikUiSwitch label="Switch" />
        <VoxnikUiSwitch label="Disabled switch" value disabled />
        <VoxnikUiColorPicker initialColor={color} onChange={({ colorHex }) => setColor(colorHex)} />
      </div>
    </Section>
  );
}

function UploadSection() {
  const [files, setFiles] = useState<FileRecord[]>([]);
  return (
    <Section header="Upload" footer="The server takes pictures from whoever is signed in.">
      <VoxnikUiFileUpload multiple imageOnly onFilesUploaded={added => setFiles(before => [...before, ...added])} />
      {files.map(file => (
        <Row key={file.id} icon="vx vx-photo" title={file.fileName} />
      ))}
    </Section>
  );
}

export function DebugVoxnikUiControlsPage() {
  return (
    <GalleryPage>
      <ButtonSection />
      <ChoiceSection />
      <FieldSections />
      <DateSection />
      <CellSection />
      <DragSection />
      <LongListSection />
      <GridSection />
      <OlderViewSections />
      <UploadSection />
      <Section header="The heading of a personal view">
        <div class="voxnik-gallery__specimens">
          <VoxnikUserCalendarViewHeader />
        </div>
      </Section>
      <Section header="People, and the icons of lists">
        <div class="voxnik-gallery__specimens">
          {people.map(user => (
            <VoxnikUserProfile key={user.id} user={user} imageWidth={28} showUserInfo={user.id === 2} />
          ))}
          {['plane', 'shopping-cart', 'book', 'tree'].map(name => (
            <Icon key={name} name={`fa fa-${name}`} label={name} />
          ))}
        </div>
      </Section>
      <Section>
        <ContentPlaceholder icon="vx vx-inbox" title="Nothing here">
          A sentence says what to do about it.
        </ContentPlaceholder>
      </Section>
    </GalleryPage>
  );
}
