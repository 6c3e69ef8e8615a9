import { t } from '@/localization/t';
import { backgroundRoles, backgroundTypes } from '@/shared/constants/backgrounds';
import type { Background } from '@/shared/records/list';
import { useController } from '@/shell/useController';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { AwaitedBackgrounds } from './AwaitedBackgrounds';
import { BackgroundTile, BackgroundTiles } from './BackgroundTiles';
import { createBackgroundPicker, type PickerList } from './createBackgroundPicker';
import { OwnBackgrounds } from './OwnBackgrounds';

export interface VoxnikSelectThemeProps {
  /** Read once. Without it, the person's own background is chosen. */
  list?: PickerList;
}

const groups = ['DEFAULT', 'ADMIN_COLOR', 'ADMIN_IMAGE', 'ADMIN_TEXTURE', 'ADMIN_THEMES'] as const;

/** Sections for a list: the whole catalogue by kind, and the uploads. */
export function VoxnikSelectTheme({ list }: VoxnikSelectThemeProps) {
  const picker = useController(createBackgroundPicker, { list });
  const backgrounds = picker.backgrounds$.getValue();
  const chosenId = picker.chosenId$.getValue();
  if (!backgrounds) return <AwaitedBackgrounds picker={picker} />;

  const isDefault = ({ role }: Background) => !list && role === backgroundRoles.USERDEFAULT;
  const membersOf = (group: (typeof groups)[number]) =>
    backgrounds.filter(each =>
      group === 'DEFAULT' ? isDefault(each) : !isDefault(each) && each.type === backgroundTypes[group],
    );

  return (
    <>
      {list && (
        <VoxnikUiListSection>
          <VoxnikUiListRow
            title={t('BACKGROUNDS.TYPES.DEFAULT')}
            checked={chosenId === null}
            onClick={() => picker.choose(null)}
          />
        </VoxnikUiListSection>
      )}
      {groups
        .filter(group => membersOf(group).length > 0)
        .map(group => (
          <BackgroundTiles key={group} header={t(`BACKGROUNDS.TYPES.${group}`)}>
            {membersOf(group).map(background => (
              <BackgroundTile
                key={background.id}
                background={background}
                isChosen={chosenId === null ? isDefault(background) : chosenId === background.id}
                onChoose={picker.choose}
              />
            ))}
          </BackgroundTiles>
        ))}
      <OwnBackgrounds picker={picker} editsTheme />
    </>
  );
}
