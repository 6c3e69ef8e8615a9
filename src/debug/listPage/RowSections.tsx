import { useState } from 'preact/hooks';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';

const swipe = () => (
  <VoxnikUiSwipeMenu
    left={<SwipeButton kind="action" icon="vx vx-enlarge" label="Open" />}
    right={<SwipeButton kind="destructive-action" icon="vx vx-delete" label="Delete" />}
  />
);
const input = (placeholder = 'Input...') => <VoxnikUiInput placeholder={placeholder} />;
const action = () => (
  <Button kind="primary" size="small">
    Action
  </Button>
);

export function RowSections() {
  const [isOpen, setOpen] = useState(true);
  return (
    <>
      <Section header="Collapsible Section" isOpen={isOpen} onToggle={setOpen}>
        <Row kind="selectable" title="Title" swipe={swipe()} />
        <Row kind="selectable" title="Icon Right" disclosure swipe={swipe()} />
        <Row kind="selectable" title="Icon & Text Right" right="Text" disclosure />
        <Row kind="selectable" title="Icon on hover" right={<Icon name="vx vx-edit" />} rightOnHover />
        <Row kind="selectable" tag="label" title="Switch" right={<VoxnikUiSwitch />} />
      </Section>
      <Section header="Actions">
        <Row kind="action" title="Action" />
        <Row kind="destructive-action" title="Destructive Action" />
      </Section>
      <Section header="Actions with buttons">
        <Row kind="action" icon="vx vx-add" title="Action" />
        <Row kind="destructive-action" icon="vx vx-delete" title="Destructive Action" />
      </Section>
      <Section>
        <Row kind="selectable" title="Title" subTitle="Description" />
        <Row kind="selectable" title="Title" subTitle="Description" right="Text" disclosure swipe={swipe()} />
      </Section>
      <Section>
        <Row title={input()} />
        <Row columns={[input('Input left...'), input('Input right...')]} />
        <Row title={input('Input with action button...')} right={action()} />
      </Section>
      <Section header="Input Status">
        <Row title={input()} subTitleKind="information" subTitle="Information about the input" />
        <Row title={input()} subTitleKind="success" subTitle="Success message! That worked." />
        <Row title={input()} subTitleKind="warning" subTitle="A warning about the input" />
        <Row title={input()} subTitleKind="error" subTitle="Error message for input" />
        <Row
          superTitle="A title for the input"
          title={input()}
          subTitleKind="error"
          subTitle="Error message for input"
        />
      </Section>
      <Section>
        <Row kind="selectable" icon="vx vx-collection" title="Title & Icon" />
        <Row kind="selectable" icon="vx vx-collection" title="Title & Icon" disclosure />
        <Row icon="vx vx-add" title={input()} />
        <Row icon="vx vx-add" title={input('Input with Action...')} right={action()} />
      </Section>
      {['A', 'B'].map(letter => (
        <Section key={letter} header={`Header ${letter}`} footer={`Footer ${letter}`}>
          <Row title={`${letter}1`} />
          <Row title={`${letter}2`} />
        </Section>
      ))}
    </>
  );
}
