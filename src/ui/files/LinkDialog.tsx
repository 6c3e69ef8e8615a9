import { useId, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { ObservableValue } from '@/shell/ObservableValue';
import { createDialog, type DialogOpener } from '../dialogs/createDialog';
import { DialogContent } from '../dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '../dialogs/DialogHandle';
import { VoxnikUiInput } from '../fields/VoxnikUiInput';
import { webAddressOf } from './webAddressOf';

type Store<Result> = (address: string) => Promise<Result>;

function LinkForm<Result>({ dialog, store }: { dialog: DialogHandle<Result>; store: Store<Result> }) {
  const [link$] = useState(() => new ObservableValue(''));
  const [problem, setProblem] = useState('');
  const problemId = useId();

  function stayWith(words: string): typeof stayOpen {
    setProblem(words);
    return stayOpen;
  }
  dialog.onSubmit(() => {
    const name = link$.getValue();
    const address = webAddressOf(name);
    if (!address) return stayWith(t('FILES.UPLOAD.INVALID_LINK'));
    return store(address).catch(() => stayWith(t('FILES.UPLOAD.UNKNOWN_UPLOAD_ERROR', { name })));
  });

  return (
    <DialogContent padded>
      <VoxnikUiInput
        class="voxnik-field"
        inputmode="url"
        autocapitalize="off"
        spellcheck={false}
        placeholder={t('FILES.UPLOAD.ENTER_LINK')}
        aria-invalid={!!problem}
        aria-describedby={problemId}
        autofocus={{ onMobile: true }}
        model={link$}
        onChange={() => setProblem('')}
        onEnter={() => void dialog.submit('submitShortcut')}
      />
      <p id={problemId} class="voxnik-ui-file-link-problem" role="alert">
        {problem}
      </p>
    </DialogContent>
  );
}

/** Asks for a web address, and stays open with the text until `store` has taken it. */
export function LinkDialog<Result>(store: Store<Result>): DialogOpener<Result> {
  return createDialog<Result>({
    title: t('FILES.UPLOAD.ENTER_LINK'),
    dialogClassNames: ['voxnik-ui-dialog--small'],
    body: ({ dialog }) => <LinkForm dialog={dialog} store={store} />,
  });
}
