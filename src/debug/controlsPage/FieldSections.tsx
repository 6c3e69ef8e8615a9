import { useState } from 'preact/hooks';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { ShowHideTextarea } from '@/ui/fields/ShowHideTextarea';
import { VoxnikInlineEdit } from '@/ui/fields/VoxnikInlineEdit';
import { VoxnikUiAlert } from '@/ui/fields/VoxnikUiAlert';
import { VoxnikUiCopyToClipboard } from '@/ui/fields/VoxnikUiCopyToClipboard';
import { VoxnikUiDynamicInput } from '@/ui/fields/VoxnikUiDynamicInput';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiTextarea } from '@/ui/fields/VoxnikUiTextarea';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';

export function FieldSections() {
  const [text, setText] = useState('Click to edit me');
  const [table, setTable] = useState<string>();
  return (
    <>
      <Section header="Fields">
        <div class="voxnik-gallery__specimens">
          <VoxnikUiInput class="voxnik-field" placeholder="One line" clearable />
          <VoxnikUiDynamicInput class="voxnik-field" placeholder="Grows with its text" />
          <VoxnikUiTextarea placeholder="Text area" rows={3} />
          <ShowHideTextarea value={table} onChange={setTable} />
          <VoxnikUiCopyToClipboard>
            <VoxnikUiInput class="voxnik-field" aria-label="Link" readOnly value="https://example.org/shared" />
          </VoxnikUiCopyToClipboard>
        </div>
      </Section>
      <Section header="Inline edit">
        <Row title={<VoxnikInlineEdit label="Text" value={text} onEditEnd={setText} />} />
        <Row
          title={
            <VoxnikInlineEdit
              label="Text that cannot be saved"
              value="Saving me fails"
              onEditEnd={() => Promise.reject(VoxnikErrorCodes.MISSING_PERMISSIONS)}
            />
          }
        />
      </Section>
      <Section header="Messages">
        <div class="voxnik-gallery__specimens">
          {(['error', 'warning', 'success', 'info'] as const).map(type => (
            <VoxnikUiAlert key={type} type={type} message={`A message of the type ${type}`} />
          ))}
        </div>
      </Section>
    </>
  );
}
