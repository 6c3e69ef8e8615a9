import type { Ref } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { appConfig } from '@/shell/appConfig';
import { isFieldAwaited } from '@/shell/input/awaitField';
import { keepCurrentFocus } from '@/shell/input/pointerEvents';
import { useKeysWhileFocused } from '@/shell/input/useKeys';
import { loader } from '@/shell/loader';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import type { Autofocus } from '@/ui/fields/useAutofocus';
import { VoxnikUiDynamicInput } from '@/ui/fields/VoxnikUiDynamicInput';
import type { DropZoneOptions } from '@/ui/files/createDropZone';
import { VoxnikFileUploadDragAndDropOverlay } from '@/ui/files/VoxnikFileUploadDragAndDropOverlay';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/icons/Spinner';
import { useMergedRef } from '@/ui/useMergedRef';
import type { createFileDrop } from './createFileDrop';
import { createAddItem, type AddItem, type AddItemInput } from './createAddItem';
import type { ListChooser, ListChoiceOptions } from './ListChooser';
import './VoxnikAddItemControl.css';

/** Later changes of these props have no effect, except for `onFocus` and `onBlur`. */
export interface AddItemControlProps extends AddItemInput, ListChoiceOptions {
  /** Shows the choice of a list. A prop and not an import, so that screens without the choice do not load its code. */
  ListSelection?: typeof ListChooser;
  autofocus?: Autofocus;
  onFocus?(): void;
  onBlur?(left: { text: string }): void;
  /** Receives the element of the text box. */
  ref?: Ref<HTMLDivElement>;
}

/** In an empty box, these keys do not move the caret but the selection of the view. */
const MOVING_KEYS = /^(Arrow|Page|Home$|End$)/;

const loadFileDrop = loader(() => import('./createFileDrop'));

/** Loads the code for files when the first file is dropped or pasted. */
function lateFileDrop(addItem: AddItem): DropZoneOptions {
  let fileDrop: ReturnType<typeof createFileDrop> | undefined;
  return {
    async getUploadUrl(files) {
      const typed = addItem.getText();
      const module = await loadFileDrop();
      return (fileDrop ??= module.createFileDrop(addItem)).getUploadUrl(files, typed);
    },
    onUploadComplete: (...uploaded) => fileDrop?.onUploadComplete(...uploaded),
  };
}

function CreateButton({ addItem }: { addItem: AddItem }) {
  const button = useRef<HTMLButtonElement>(null);
  // Set directly and not by a render: that would come after the new card has been measured, and cost a second layout.
  useLayoutEffect(() => addItem.hasText$.stream(hasText => (button.current!.hidden = !hasText)), []);
  return (
    <Button ref={button} kind="primary" size="small" onMouseDown={keepCurrentFocus} onClick={addItem.save}>
      {t('BUTTONS.CREATE')}
    </Button>
  );
}

/** The box that makes entries from a typed line, from pasted lines and from files. Typing causes no render. */
export function VoxnikAddItemControl({ ref, ...props }: AddItemControlProps) {
  const addItem = useController(createAddItem, props);
  const fileDrop = useController(() => lateFileDrop(addItem));
  const input = useMergedRef(ref);
  const selected = addItem.selectedList$.getValue();
  // What the list calls its items may change while the box is on show.
  const list = WorkspacesAndListsLiveCache().peekList({ id: selected.id }) ?? selected;
  const keys = useKeysWhileFocused({ accepts: ({ key }) => addItem.hasText$.getValue() || !MOVING_KEYS.test(key) });
  const focus = () => input.current?.focus();

  useLayoutEffect(() => {
    if (isFieldAwaited(input.current!)) focus();
  }, []);

  return (
    <div
      class={classNames(
        'voxnik-add-item-control',
        appConfig.get('allEntriesAreTasks') && 'voxnik-add-item-control--tasks',
      )}
      {...{ 'list-id': list.id }}
    >
      <div class="voxnik-add-item-control-edit-mode" onClick={focus}>
        <Icon name="vx vx-add" />
        <VoxnikUiDynamicInput
          ref={input}
          model={addItem.text$}
          storageKey={props.storageKey}
          placeholder={`${t('LIST_ENTRIES.ADD_ENTRY', { entryName: entryNameOf({ list }) })}... `}
          exclusiveKeys={false}
          autofocus={props.autofocus}
          onFocus={() => {
            keys.onFocus();
            props.onFocus?.();
          }}
          onBlur={text => {
            keys.onBlur();
            props.onBlur?.({ text });
          }}
          onKeyDown={addItem.dropSentText}
          onBeforeInput={addItem.dropSentText}
          onEnter={addItem.save}
          onEsc={() => input.current?.blur()}
          onPaste={event => void addItem.offerLines(event.clipboardData?.getData('text/plain') ?? '').then(focus)}
        />
        {addItem.savesUnderWay$.getValue() > 0 ? <Spinner /> : <CreateButton addItem={addItem} />}
      </div>
      <VoxnikFileUploadDragAndDropOverlay
        {...fileDrop}
        shouldCopyAndPasteFileBeAccepted={() => document.activeElement === input.current}
      />
      {props.ListSelection && (
        <props.ListSelection {...props} selectedList$={addItem.selectedList$} onClosedWithChoice={focus} />
      )}
    </div>
  );
}
