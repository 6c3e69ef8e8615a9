import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { useDialog } from '@/ui/dialogs/useDialog';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { ListFilter } from '../ListFilter';

const LONGEST_NAME = 255;

/** If the name is deleted, the filter keeps the old one. */
export function NameSection({ filter }: { filter: ListFilter }) {
  const dialog = useDialog();
  const [name] = useState(filter.name);
  const label = t('VIEW_SETTINGS.VIEW_SETTINGS_DROPDOWN.VIEW_NAME');
  const field = (
    <VoxnikUiInput
      placeholder={label}
      maxLength={LONGEST_NAME}
      autofocus={{ selectText: true }}
      value={name}
      onChange={typed => (filter.name = typed.trim() || name)}
      onEnter={() => void dialog?.submit('submitShortcut')}
    />
  );
  return (
    <VoxnikUiListSection header={label}>
      <VoxnikUiListRow tag="label" title={field} />
    </VoxnikUiListSection>
  );
}

export function PublicRow({ filter, disabled }: { filter: ListFilter; disabled?: boolean }) {
  const [isPublic, setIsPublic] = useState(filter.isPublic);
  const change = (value: boolean) => setIsPublic((filter.isPublic = value));
  return (
    <VoxnikUiListRow
      tag="label"
      icon="vx vx-3members"
      title={t('PUBLIC')}
      disabled={disabled}
      right={<VoxnikUiSwitch value={isPublic} onChange={change} disabled={disabled} />}
    />
  );
}
