import { uniqBy } from 'es-toolkit';
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { t } from '@/localization/t';
import { defaultListIconClassNames } from '@/shared/constants/resources';
import { getTaskProgress } from '@/shared/entries/getTaskProgress';
import { valueOf, type RelatedEntry } from '@/shared/records/entry';
import { formatSubentryPath } from '@/shared/text/outlineNumbers';
import { AuthenticationService } from '@/shell/services';
import { taskDataOf } from '@/shell/taskDataOf';
import { classNames } from '@/ui/classNames';
import { Icon } from '@/ui/icons/Icon';
import type { CardValueProps } from '../FieldType';

const references = 'voxnik-badge-control-references';

export function ReferencesCardValue({ listEntry, listElement, class: className }: CardValueProps) {
  const list = listElement.elementData.childList;
  // Entries without access are left out for guests, since nobody can give them access.
  const isHidden = ({ ACCESS_DENIED }: RelatedEntry) => ACCESS_DENIED && AuthenticationService().isGuest();
  const shown = (valueOf(listEntry, listElement, 'references_sort') ?? []).filter(entry => !isHidden(entry));
  // One "Access denied" stands for all entries that the person cannot see.
  const related = uniqBy(shown, ({ ACCESS_DENIED, uuid }) => ACCESS_DENIED ?? uuid);
  return (
    <>
      {related.map(({ uuid, id, displayString, deprecated_at, ACCESS_DENIED }) => (
        <span
          key={uuid}
          class={classNames(className, deprecated_at && `${references}-deprecated-listentry`)}
          title={listElement.name}
        >
          <Icon name={ACCESS_DENIED ? 'vx vx-no' : list?.iconClassNames || defaultListIconClassNames} />
          <span class="voxnik-one-line-ellipsis">
            {ACCESS_DENIED
              ? t('ERRORS.FORBIDDEN.NAME')
              : getDisplayStringContainer(displayString, id, { list }).displayString}
          </span>
        </span>
      ))}
    </>
  );
}

export function SubentriesCardValue({ list, listElements, listEntry, listElement, class: className }: CardValueProps) {
  const path = listElement.elementData.showPath && valueOf(listEntry, listElement, 'path');
  const listEntries = valueOf(listEntry, listElement, 'references_sort') ?? [];
  const { all, done } = getTaskProgress({ taskData: taskDataOf({ list, listElements }), listEntries });
  if (!path && !all) return null;
  return (
    <span class={className} title={listElement.name}>
      {path && <span>{formatSubentryPath(path)}</span>}
      {all > 0 && (
        <span class="voxnik-badge-element voxnik-color-primary">
          <Icon name="vx vx-subitems" label={listElement.name} />
          {done}/{all}
        </span>
      )}
    </span>
  );
}
