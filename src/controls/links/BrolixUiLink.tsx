import { t } from '@/localization/t';
import { valueOf } from '@/shared/records/entry';
import { Link } from '@/shell/components/Link';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { DetailProps } from '../FieldType';
import { EmptyValue } from '../values/EmptyValue';
import { TypedControl } from '../values/TypedControl';
import { typedLink } from './typedLink';

/** A click on the link opens it. A click on the pencil or beside the link edits it. */
export function BrolixUiLink(props: DetailProps) {
  const { listEntry$, listElement, canEdit } = props;
  const link = valueOf(listEntry$.getValue(), listElement, 'link');
  return (
    <TypedControl {...props} kind={typedLink}>
      {opener =>
        link ? (
          <VoxnikUiListRow
            kind={canEdit ? 'selectable' : undefined}
            title={
              <Link class="voxnik-link" href={link} target="_blank">
                {link}
              </Link>
            }
            right={
              canEdit && <Button {...opener} size="small" icon="vx vx-edit" label={t('CONTROLS.LINK.EDIT_LINK')} />
            }
            rightOnHover
          />
        ) : (
          <VoxnikUiListRow
            {...opener}
            title={<EmptyValue canEdit={canEdit} invitation={t('CONTROLS.LINK.ENTER_A_LINK')} />}
          />
        )
      }
    </TypedControl>
  );
}
