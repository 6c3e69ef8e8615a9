// The rows that all screens of quick add share.
import { useState } from 'preact/hooks';
import { DateEditDialog } from '@/controls/dates/DateEditDialog';
import type { DateEditParams } from '@/controls/dates/DateEditResult';
import { VoxnikSelectListDialog } from '@/lists/listDialogs';
import { t } from '@/localization/t';
import { getIconForFile } from '@/platform/files/getIconForFile';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { useDialog } from '@/ui/dialogs/useDialog';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { useVoxnikUiSrc } from '@/ui/files/useVoxnikUiSrc';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import type { QuickAdd } from './createQuickAdd';

interface RowProps {
  c: QuickAdd;
  icon?: string;
}

/** The value is drawn outside the row's button, so the button's label for screen readers has to repeat it. */
const withValue = (title: string, value: string) => ({
  title,
  'aria-label': `${title} ${value}`,
  right: <span class="voxnik-global-add-entry-dialog__value voxnik-one-line-ellipsis">{value}</span>,
});

export function DateRow({ c, icon, dialogParams }: RowProps & { dialogParams?: Partial<DateEditParams> }) {
  const title = t('ELEMENTCATEGORIES.DATE');
  const date = c.entryDate$.getValue();
  return (
    <DialogToggle
      mode="dropdown"
      containerKey={useDialog()!.containerKey}
      open={() => DateEditDialog({ ...dialogParams, ...date, title, showReminder: false })}
      onResult={c.setEntryDate}
    >
      {toggle => <VoxnikUiListRow icon={icon} {...withValue(title, c.formatEntryDate(date))} disclosure {...toggle} />}
    </DialogToggle>
  );
}

export function ListRow({ c, icon }: RowProps) {
  const { containerKey } = useDialog()!;
  const selectedList = c.selectedList$.getValue();
  const look = { icon, ...withValue(t('LIST'), selectedList.name) };
  if (!c.showListSelection) return <VoxnikUiListRow {...look} aria-label={undefined} />;
  return (
    <DialogToggle
      containerKey={containerKey}
      dialogClassNames={['voxnik-date-edit-dialog-size']}
      open={() => VoxnikSelectListDialog({ ...c.options, selectedList })}
      onResult={c.setSelectedList}
    >
      {toggle => <VoxnikUiListRow {...look} disclosure {...toggle} />}
    </DialogToggle>
  );
}

function Preview({ uri }: { uri: string }) {
  const [hasFailed, setFailed] = useState(false);
  const url = useVoxnikUiSrc(uri, { onError: () => setFailed(true) });
  if (hasFailed) return <Icon name="vx vx-warning" />;
  if (!url) return <Spinner />;
  return <img class="voxnik-global-add-entry-dialog__preview" src={url} alt="" onError={() => setFailed(true)} />;
}

export function FileRows({ c, icon }: RowProps) {
  const addition = { icon, title: t('CONTROLS.FILES.ADD_FILE') };
  const sources = () =>
    c.fileChoosers.map(chooser => (
      <VoxnikUiListRow
        key={chooser.title}
        icon={chooser.icon}
        title={chooser.title}
        onClick={() => c.addFile(chooser)}
      />
    ));
  return (
    <>
      {c.entryFiles$.getValue().map(file => (
        <VoxnikUiListRow
          key={file.uri}
          icon={getIconForFile(file)}
          title={file.fileName}
          right={file.mimetype?.startsWith('image/') && <Preview uri={file.uri} />}
          swipe={
            <VoxnikUiSwipeMenu
              right={
                <SwipeButton
                  kind="destructive-action"
                  icon="vx vx-delete"
                  label={t('BUTTONS.REMOVE')}
                  onClick={() => c.removeFile(file)}
                />
              }
            />
          }
        />
      ))}
      <VoxnikUiActionSheet title={addition.title} rows={sources}>
        {toggle =>
          c.isAddingFile$.getValue() ? (
            <VoxnikUiListRow {...addition} disabled right={<Spinner />} />
          ) : (
            <VoxnikUiListRow {...addition} kind="action" {...toggle} />
          )
        }
      </VoxnikUiActionSheet>
    </>
  );
}

/**
 * On a phone, the keyboard opens only after the dialog has begun to slide in. With a real keyboard the title gets the
 * focus at once, so that no key press is lost.
 */
export const titleFocus = { onMobile: true, timeoutOnMobile: 100 };
