import type { ComponentChildren } from 'preact';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { VoxnikUiListSection, type VoxnikUiListSectionProps } from '@/ui/lists/VoxnikUiListSection';
import { workspaceVisibility, type SectionId } from './workspaceVisibility';

export const HeaderButton = voxnikIsOnMobile ? SwipeButton : Button;

/** Under the pointer they appear in the header; a finger swipes them out. */
export const HeaderButtons = ({ children }: { children: ComponentChildren }) =>
  voxnikIsOnMobile ? (
    <VoxnikUiSwipeMenu right={children} />
  ) : (
    <div class="voxnik-navigation__folder-buttons">{children}</div>
  );

interface Props extends VoxnikUiListSectionProps {
  sectionId: SectionId;
  /** For a search, whose matches must all be in sight. */
  staysOpen?: boolean;
}

/** A section of the navigation that stays as the user has folded it. */
export function FoldingSection({ sectionId, staysOpen, class: className, ...section }: Props) {
  const isOpen = staysOpen || workspaceVisibility.get(sectionId);
  return (
    <VoxnikUiListSection
      sticky
      isOpen={isOpen}
      onToggle={staysOpen ? undefined : () => void workspaceVisibility.toggle(sectionId).catch(console.warn)}
      class={classNames(className, !isOpen && 'voxnik-navigation__section--is-collapsed')}
      {...section}
    />
  );
}
