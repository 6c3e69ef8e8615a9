import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';

const Help = ({ dialog }: DialogProps) => (
  <DialogContent padded>
    <DialogHeader
      cancelButton={null}
      submitButton={
        <Button kind="primary" onClick={() => void dialog.submit('submitButtonClicked')}>
          {t('BUTTONS.OK')}
        </Button>
      }
    />
    <div class="voxnik-rich-text" lang="en">
      <p>Markdown is written with the following syntax.</p>
      <h3>Headers</h3>
      <p>A line that starts with # and a blank is a header. More # make smaller headers, up to 6.</p>
      <pre>{'# Big Header\n## Smaller Header'}</pre>
      <h3>Text formatting</h3>
      <p>
        <b>**bold**</b>, <i>_italic_</i> and <code>`inline code`</code>
      </p>
      <pre>```code block```</pre>
      <blockquote>&gt; A line that starts like this is a quote.</blockquote>
      <h3>Links and images</h3>
      <p>
        <code>[Example](https://example.com)</code> becomes{' '}
        <a href="https://example.com" target="_blank" rel="noopener">
          Example
        </a>
        . An image is written the same way, after an exclamation mark and with the image's address in the parentheses.
      </p>
      <pre>![Description](https://example.com/image.png)</pre>
    </div>
  </DialogContent>
);

export const MarkdownHelpDialog = () =>
  createDialog({ title: 'Editor Formatting Help', dialogClassNames: ['voxnik-markdown-help-dialog'], body: Help });
