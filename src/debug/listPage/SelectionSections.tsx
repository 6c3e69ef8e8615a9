import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiMultiSelectDialog } from '@/ui/menus/VoxnikUiMultiSelectDialog';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';

const options = [
  { id: 1, text: 'First', groupKey: 'A' },
  { id: 2, text: 'Second', groupKey: 'A' },
  { id: 3, text: 'Third', groupKey: 'B' },
  { id: 4, text: 'Fourth', groupKey: 'B' },
];

type Option = (typeof options)[number];

export function SelectionSections() {
  const [selected, select] = useState<Option | null>(options[0]!);
  const [several, selectSeveral] = useState([options[0]!]);
  const shared = {
    options,
    initialOption: selected,
    key: 'id',
    displayKey: 'text',
    nullable: true,
    isOptionDisabled: ({ id }: Option) => id === 2,
  } as const;
  const dialogs = {
    'Dialog Selection': () => VoxnikUiSelectDialog<Option>({ ...shared, title: 'Simple Select' }),
    'Dialog selection with icons and subtitles': () =>
      VoxnikUiSelectDialog<Option>({
        ...shared,
        title: 'Grouped Select',
        groupBy: 'groupKey',
        getTitleForGroup: groupKey => `Group ${groupKey}`,
        getSubTitleForOption: ({ text }) => `Subtitle for ${text}`,
        getIconClassNamesForOption: () => 'vx vx-number',
      }),
  };

  return (
    <>
      <Section header="Inline Selection">
        {options.map(option => (
          <Row
            key={option.id}
            title={option.text}
            checked={option.id === selected?.id}
            onClick={() => select(option)}
          />
        ))}
      </Section>
      <Section>
        {Object.entries(dialogs).map(([title, open]) => (
          <DialogToggle key={title} mode="dropdown" open={open} onResult={select}>
            {toggle => <Row title={title} right={selected?.text ?? t('NO_SELECTION')} disclosure {...toggle} />}
          </DialogToggle>
        ))}
        <DialogToggle
          mode="dropdown"
          open={() =>
            VoxnikUiMultiSelectDialog<Option>({
              options,
              key: 'id',
              displayKey: 'text',
              title: 'Multi Select',
              initialOptions: several,
            })
          }
          onResult={selectSeveral}
        >
          {toggle => (
            <Row title="Multiple Selection" right={several.map(({ text }) => text).join(', ')} disclosure {...toggle} />
          )}
        </DialogToggle>
      </Section>
    </>
  );
}
