import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { TextKey } from '@/shared/texts/TextKey';
import { ObservableValue } from '@/shell/ObservableValue';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { Button } from '@/ui/buttons/Button';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { MAX_LENGTH_MEDIUM } from '../textLimits';
import './NameForm.css';

interface NameFormProps<Created> {
  dialog: DialogHandle<Created>;
  label: string;
  placeholder: string;
  explanation?: string;
  offlineText?: TextKey;
  initialName?: string;
  isNameFixed?: boolean;
  submitText?: TextKey;
  /** Undefined while something other than the name is missing. */
  create: ((name: string) => Promise<Created | typeof stayOpen>) | undefined;
  /** Further sections. */
  children?: ComponentChildren;
}

/** Asks for the name of something that only the server can make. Until it is made, the dialog keeps what was typed. */
export function NameForm<Created>({ dialog, label, create, initialName = '', ...props }: NameFormProps<Created>) {
  const [name$] = useState(() => new ObservableValue(initialName));
  const canCreate = useIsOnline() && !!create;
  const hasName = () => name$.getValue().trim() !== '';
  dialog.onSubmit(() => (canCreate && hasName() ? create(name$.getValue()) : stayOpen));

  return (
    <>
      <DialogHeader
        submitButton={
          <Button kind="primary" disabled={!canCreate || !hasName()} onClick={() => void dialog.submit()}>
            {t(props.submitText ?? 'BUTTONS.CREATE')}
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiList>
          <OfflineNotice text={props.offlineText} />
          <VoxnikUiListSection class="voxnik-name-form" header={label} footer={props.explanation}>
            <VoxnikUiListRow
              tag="label"
              title={
                <VoxnikUiInput
                  aria-label={label}
                  placeholder={props.placeholder}
                  maxLength={MAX_LENGTH_MEDIUM}
                  disabled={props.isNameFixed}
                  enterKeyHint="done"
                  autofocus={{ onMobile: true, timeoutOnMobile: 350 }}
                  model={name$}
                  onEnter={() => void dialog.submit()}
                />
              }
            />
          </VoxnikUiListSection>
          {props.children}
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}
