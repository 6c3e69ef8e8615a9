import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { WikiViewSettings } from '@/collection/viewModel/viewSettings';
import { createDraftedEdit } from '@/controls/text/createDraftedEdit';
import { dropTextDraft, keepTextDraft } from '@/controls/text/textDrafts';
import type { TypedText } from '@/shared/text/TypedText';
import { t } from '@/localization/t';
import { getDocumentationUrl } from '@/platform/url/getDocumentationUrl';
import { textTypes } from '@/shared/constants/formats';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';

type WikiModel = ViewModel<WikiViewSettings>;

/** The paragraph with the link to the documentation is left out where there is none. */
function welcome(): string {
  const documentationLink = getDocumentationUrl() ?? '';
  const paragraphs = t('WIKI_VIEW.VIEW_SETTINGS.MAIN_TEXT_PLACEHOLDER', { documentationLink }).split('\n\n');
  return paragraphs.filter(paragraph => documentationLink || !paragraph.includes(']()')).join('\n\n');
}

/** The text of the wiki's home page. Until somebody has written one, it is a welcome text. */
export const homeTextOf = (view: WikiModel): TypedText =>
  view.settings.mainTextData ?? { text: welcome(), textType: textTypes.MARKDOWN };

export function createHomeTextEdit(scope: Scope, view: WikiModel, onFailure: (error: unknown) => void) {
  const place = { listId: view.listId!, uuid: view.uuid };
  return createDraftedEdit(
    scope,
    {
      stored: () => homeTextOf(view),
      save: (typed, from) => dispatchAndExplain(VoxnikStore().listView(place).updateText(typed, from)),
      keepDraft: draft => keepTextDraft({ ...place, ...draft, isOfView: true }),
      dropDraft: text => dropTextDraft(place, text),
    },
    onFailure,
  );
}
