import type { ComponentType } from 'preact';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { createQuickAdd } from './createQuickAdd';
import { initialListOf } from './initialListOf';
import type { QuickAddOptions, QuickAddScreenProps } from './QuickAddOptions';
import { QuickAddScreen } from './QuickAddScreen';
import './GlobalAddEntryDialog.css';

interface Start {
  selectedList: List;
  OwnScreen: ComponentType<QuickAddScreenProps> | undefined;
}

function Body({ dialog, data, options }: DialogProps<Entry, Start> & { options: QuickAddOptions }) {
  const { selectedList, OwnScreen } = data;
  const Screen = OwnScreen ?? QuickAddScreen;
  const c = useController(createQuickAdd, { ...options, selectedList });
  dialog.setCloseHandler(c.onClose);
  const submit = () => void dialog.submit('submitButtonClicked');

  return (
    <>
      <DialogHeader
        title={OwnScreen && null}
        submitButton={
          <Button kind="primary" disabled={!c.hasText$.getValue()} onClick={submit}>
            {t('BUTTONS.CREATE')}
          </Button>
        }
      />
      <Screen c={c} submit={submit} />
    </>
  );
}

/** Resolves with the new entry. It fails with `NOT_FOUND`, and shows nothing, when there is no list to add to. */
export const GlobalAddEntryDialog = (options: QuickAddOptions = {}) =>
  createDialog<Entry, Start>({
    title: t('LIST_ENTRIES.ADD_ENTRY', { entryName: entryNameOf() }),
    isForm: true,
    dialogClassNames: ['voxnik-global-add-entry-dialog', 'voxnik-date-edit-dialog-size'],
    async load() {
      const loadScreen = appConfig.get('GlobalAddEntryDialog.templateUrl');
      const [selectedList, module] = await Promise.all([initialListOf(options), loadScreen?.()]);
      return { selectedList, OwnScreen: module?.QuickAddScreen };
    },
    body: props => <Body {...props} options={options} />,
  });
