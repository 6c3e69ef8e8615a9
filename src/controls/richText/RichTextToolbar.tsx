import { t } from '@/localization/t';
import { textTypes } from '@/shared/constants/formats';
import type { TextKey } from '@/shared/texts/TextKey';
import { loader } from '@/shell/loader';
import { Button } from '@/ui/buttons/Button';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { getTextTypeOptions } from '../text/textTypeOptions';
import type { RichTextEditorController } from './createRichTextEditor';
import type { FormatCommand, InsertCommand } from './editorApis';

const MarkdownHelpDialog = lazyDialog(
  loader(() => import('./markdown/MarkdownHelpDialog')),
  module => module.MarkdownHelpDialog,
);

type CommandButton = [command: FormatCommand | InsertCommand, title: TextKey, icon: string];

/** For plain text these buttons are shown too, but disabled: they tell what other types of text can do. */
const basicButtons: CommandButton[] = [
  ['bold', 'RICH_TEXT_EDITOR.BUTTON_BAR.BOLD', 'vx vx-bold'],
  ['italic', 'RICH_TEXT_EDITOR.BUTTON_BAR.ITALIC', 'vx vx-italic'],
  ['underline', 'RICH_TEXT_EDITOR.BUTTON_BAR.UNDERLINE', 'vx vx-underline'],
  ['unorderedList', 'RICH_TEXT_EDITOR.BUTTON_BAR.UNORDERED_LIST', 'vx vx-enumeration'],
  ['orderedList', 'RICH_TEXT_EDITOR.BUTTON_BAR.ORDERED_LIST', 'vx vx-numbering'],
];

const furtherButtons: CommandButton[] = [
  ['alignLeft', 'RICH_TEXT_EDITOR.BUTTON_BAR.ALIGN_LEFT', 'vx vx-alignment-left'],
  ['alignCenter', 'RICH_TEXT_EDITOR.BUTTON_BAR.ALIGN_CENTER', 'vx vx-alignment-middle'],
  ['alignRight', 'RICH_TEXT_EDITOR.BUTTON_BAR.ALIGN_RIGHT', 'vx vx-alignment-right'],
  ['code', 'RICH_TEXT_EDITOR.BUTTON_BAR.CODE', 'vx vx-code-block'],
  ['table', 'RICH_TEXT_EDITOR.BUTTON_BAR.TABLE', 'vx vx-table'],
  ['undo', 'RICH_TEXT_EDITOR.BUTTON_BAR.UNDO', 'vx vx-undo'],
  ['redo', 'RICH_TEXT_EDITOR.BUTTON_BAR.REDO', 'vx vx-redo'],
  ['removeFormat', 'RICH_TEXT_EDITOR.BUTTON_BAR.REMOVE_FORMAT', 'vx vx-erase'],
];

const insertButtons: CommandButton[] = [
  ['insertLink', 'RICH_TEXT_EDITOR.BUTTON_BAR.LINK', 'vx vx-link'],
  ['insertImage', 'RICH_TEXT_EDITOR.ADD_IMAGE.HEADING', 'vx vx-photo'],
  ['embedExternalLink', 'RICH_TEXT_EDITOR.EMBED_EXTERNAL_LINK.HEADING', 'vx vx-shared'],
  ['insertVoxnikInline', 'RICH_TEXT_EDITOR.ADD_VOXNIK.HEADING', 'vx vx-icon'],
];

function TypeSwitch({ editor }: { editor: RichTextEditorController }) {
  const options = getTextTypeOptions();
  const current = options.find(({ type }) => type === editor.textType$.getValue());
  const title = t('RICH_TEXT_EDITOR.EDITOR_TYPES.HEADING');
  const choose = (toggleElement: Element) =>
    VoxnikUiSelectDialog({ options, key: 'type', displayKey: 'displayString', title, initialOption: current })
      .open({ mode: 'dropdown', toggleElement })
      .then(option => option && editor.switchTextType(option.type))
      .catch(reportDialogFailure);

  return (
    <Button
      kind="quiet"
      aria-label={`${title}: ${current?.displayString}`}
      aria-haspopup="dialog"
      onClick={event => void choose(event.currentTarget)}
    >
      {current?.displayString}
      <Icon name="vx vx-arrow-open" />
    </Button>
  );
}

export function RichTextToolbar(props: { editor: RichTextEditorController; allowSwitchingTextType: boolean }) {
  const { editor } = props;
  const [type, api] = [editor.textType$.getValue(), editor.buttonApi$.getValue()];
  const sourcemodeShown = editor.isSourceModeShown$.getValue();

  const buttons = (table: CommandButton[], showsAll = false) =>
    table
      .filter(([command]) => showsAll || api?.[command])
      .map(([command, title, icon]) => (
        <Button
          key={command}
          icon={icon}
          label={t(title)}
          disabled={sourcemodeShown || !api?.[command]}
          onClick={event => api?.[command]?.(event)}
        />
      ));

  return (
    // A press on a button must not take the focus: the text would lose its caret, and a phone would close the keyboard.
    <div class="rich-text-editor__toolbar" onMouseDown={event => event.preventDefault()}>
      <div class="rich-text-editor__buttons">
        {buttons(basicButtons, type === textTypes.PLAIN)}
        {buttons(furtherButtons)}
        {api?.source && (
          <Button
            icon="vx vx-toggle-source"
            label={t('RICH_TEXT_EDITOR.BUTTON_BAR.SOURCE_MODE', { sourcemodeShown })}
            selected={sourcemodeShown}
            onClick={editor.toggleSourceMode}
          />
        )}
        {buttons(insertButtons)}
        {type === textTypes.MARKDOWN && (
          <Button
            icon="vx vx-choose-type"
            label={t('RICH_TEXT_EDITOR.BUTTON_BAR.HELP')}
            onClick={() => void MarkdownHelpDialog().open().catch(reportDialogFailure)}
          />
        )}
      </div>
      {props.allowSwitchingTextType && <TypeSwitch editor={editor} />}
    </div>
  );
}
