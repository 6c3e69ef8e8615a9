import { t } from '@/localization/t';
import { partition } from 'es-toolkit';
import { useState } from 'preact/hooks';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import type { Element } from '@/shared/records/element';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

function Body({ dialog, elements }: { dialog: DialogHandle<Element[]>; elements: readonly Element[] }) {
  const [[badgeElementHeading], initialOthers] = partition(elements, ({ isPrimary }) => isPrimary);
  const [badgeElements, setBadgeElements] = useState(initialOthers);
  dialog.onSubmit(() => [...badgeElements, ...(badgeElementHeading ? [badgeElementHeading] : [])]);

  const group = useDragGroup<Element>({
    name: 'badge-elements-dnd',
    keyOf: ({ uuid }) => uuid,
    axis: 'y',
    hasHandles: true,
    onDrop: ({ getOrder }) => setBadgeElements(getOrder()),
  });
  const zone = useDragContainer(group, { id: undefined, items: badgeElements });
  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          {badgeElementHeading && (
            <VoxnikUiListRow
              icon={getIconClassNamesForListElement(badgeElementHeading)}
              title={badgeElementHeading.name}
            />
          )}
        </VoxnikUiListSection>
        <VoxnikUiListSection>
          <div ref={zone.ref}>
            {zone.map(element => (
              <VoxnikUiListRow
                key={element.uuid}
                icon={getIconClassNamesForListElement(element)}
                title={element.name}
                right={
                  <span {...group.handle}>
                    <Icon name="vx vx-drag" />
                  </span>
                }
                tabIndex={0}
                {...zone.item(element)}
              />
            ))}
          </div>
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** The order in which cards show their fields: the title stays first on the card, and comes last in the result. */
export const ArrangeBadgeElementsDialog = (elements: readonly Element[]) =>
  createDialog<Element[]>({
    title: t('BADGE_VIEW.CONFIGURATION'),
    body: ({ dialog }) => <Body {...{ dialog, elements }} />,
  });
