import type { HTMLAttributes, Ref } from 'preact';
import type { VoxnikBadgeProps } from '@/entries/card/VoxnikBadgeProps';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { Icon } from '@/ui/icons/Icon';
import { useFocusHandOver } from '@/ui/lists/useFocusHandOver';
import { RelationParts } from '../RelationParts';
import { menuRowsOf, removalFrom, swipeButtonsOf, type CardAction } from './CardAction';
import { useFirst } from './relationRows';

interface Props {
  /** The name of the drag group. */
  name: string;
  field: Element;
  entries: readonly Entry[];
  /** How many cards show at first, and how many more each time. */
  step: number;
  card: Omit<VoxnikBadgeProps, 'listEntry'>;
  remove?(entry: Entry): Promise<unknown>;
  /** Called with all entries in their new order, including those that are not shown. */
  reorder?(order: Entry[]): Promise<unknown>;
  actionsOf?(entry: Entry): CardAction[];
}

function LinkedCard({ entry, of, ...row }: { entry: Entry; of: Props } & HTMLAttributes<HTMLDivElement>) {
  const { Badge } = RelationParts();
  const { remove } = of;
  const ref = useFocusHandOver() as Ref<HTMLDivElement>;
  if (entry.ACCESS_DENIED)
    return (
      <div ref={ref} {...row}>
        <span class="voxnik-relation-card__denied">
          <Icon name="fa fa-lock" />
          {t('CONTROLS.REFERENCES.ERRORS.ACCESS_DENIED')}
        </span>
      </div>
    );

  const removal = remove && removalFrom(of.field, () => remove(entry));
  const actions = of.actionsOf?.(entry) ?? [];
  return (
    <div ref={ref} {...row}>
      <Badge
        {...of.card}
        listEntry={entry}
        maxListElements={4}
        imagePosition="left"
        openAsModal
        actionRows={menuRowsOf(removal ? [removal, ...actions] : actions)}
      />
      {removal && (
        <Button
          size="small"
          icon={removal.icon}
          label={removal.label}
          onClick={() => removal.run().catch(reportDialogFailure)}
        />
      )}
      {actions.length > 0 && <VoxnikUiSwipeMenu right={swipeButtonsOf(actions)} />}
    </div>
  );
}

/** Linked entries as cards that open over the screen. */
export function LinkedCards(props: Props) {
  const { name, entries, reorder } = props;
  const { first, moreRow } = useFirst(entries, props.step);
  const drag = useDragGroup<Entry>({
    name,
    axis: 'y',
    keyOf: entry => entry.uuid,
    onDrop: move => reorder?.([...move.getOrder(), ...entries.slice(first.length)]).catch(reportDialogFailure),
  });
  const zone = useDragContainer(drag, { id: undefined, items: first, disabled: !reorder });
  return (
    <>
      <div class="voxnik-relation-cards">
        <div ref={zone.ref}>
          {zone.map(entry => (
            <LinkedCard key={entry.uuid} entry={entry} of={props} {...zone.item(entry, 'voxnik-relation-card')} />
          ))}
        </div>
      </div>
      {moreRow}
    </>
  );
}
