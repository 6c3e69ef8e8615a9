import { t } from '@/localization/t';
import type { Organization } from '@/shared/records/access';
import { useController } from '@/shell/useController';
import { VoxnikUiListRowInput } from '@/ui/fields/VoxnikUiListRowInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { createNames } from './createNames';

const rows = [
  { kind: 'fullname', label: 'PROFILE.SETTINGS.FULL_NAME', right: 'canUsersChangeTheirNames' },
  { kind: 'username', label: 'PROFILE.SETTINGS.USERNAME', right: 'canUsersChangeTheirUsernames' },
  { kind: 'initials', label: 'PROFILE.SETTINGS.INITIALS', right: 'canUsersChangeTheirNames' },
] as const;

export function NamesSection({ organization }: { organization: Organization | null }) {
  const names = useController(createNames);
  return (
    <VoxnikUiListSection>
      {rows.map(({ kind, label, right }) =>
        organization?.[right] === false ? (
          <VoxnikUiListRow key={kind} superTitle={t(label)} title={names.textOf(kind)} />
        ) : (
          <VoxnikUiListRowInput
            key={kind}
            placeholder={t(label)}
            autocomplete={kind === 'fullname' ? 'name' : 'off'}
            autocapitalize={kind === 'username' ? 'off' : undefined}
            spellcheck={false}
            enterKeyHint="done"
            value={names.textOf(kind)}
            errorMessage={names.getError(kind)}
            onChange={text => names.type(kind, text)}
            onEnter={names.update}
            onBlur={names.update}
            // When no name was changed, Esc is left to the dialog.
            onEsc={names.isEdited() ? names.reset : undefined}
          />
        ),
      )}
    </VoxnikUiListSection>
  );
}
