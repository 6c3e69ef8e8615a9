import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { t } from '@/localization/t';
import { getEntryHref } from '@/platform/url/routeTargets';
import { outlineOf } from '@/shared/entries/outlineOf';
import { formatSubentryPath } from '@/shared/text/outlineNumbers';
import { Link } from '@/shell/components/Link';
import type { Scope } from '@/shell/Scope';
import { useController } from '@/shell/useController';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { DetailProps } from '../FieldType';
import { followLinkedEntries } from '../references/followLinkedEntries';
import { LoadFailureRow, LoadingRow } from '../references/relationRows';

function followAncestors(scope: Scope, { list, listElement, listEntry$ }: DetailProps) {
  const links$ = scope.ComputedObservableValue([listEntry$], entry =>
    outlineOf(listElement)
      .ancestorsOf(entry)
      .map(uuid => ({ uuid, listId: list.id })),
  );
  return followLinkedEntries(scope, list.id, links$);
}

/** The place of the entry itself in the outline: links to its ancestors, and its number. */
export function PathRow(props: DetailProps) {
  const { list, listElement, listEntry$ } = props;
  const { entries$, state$, reload } = useController(followAncestors, props);
  const path = outlineOf(listElement).pathOf(listEntry$.getValue());
  if (!path) return null;
  if (state$.getValue() === 'loading') return <LoadingRow />;
  if (state$.getValue() === 'failed') return <LoadFailureRow retry={reload} />;

  const links = entries$.getValue().map(({ id, shortId, uuid, displayString }, index) => (
    <span key={uuid}>
      {index > 0 && <Icon name="vx vx-scroll-right" />}
      <Link href={getEntryHref({ listShortId: list.shortId, entryShortId: shortId ?? uuid })}>
        {getDisplayStringContainer(displayString, id, { list, maxLength: 30 }).displayString}
      </Link>
    </span>
  ));
  return (
    <VoxnikUiListRow
      class="voxnik-control-subentries__path"
      multiline
      title={links.length > 0 ? links : t('CONTROLS.HIERARCHY.ROOT_ENTRY')}
      right={formatSubentryPath(path)}
    />
  );
}
