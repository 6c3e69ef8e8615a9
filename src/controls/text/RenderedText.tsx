import { FormattedText } from '@/platform/FormattedText';
import { textTypes } from '@/shared/constants/formats';
import { lazyComponent } from '@/shell/components/lazyComponent';
import { loader } from '@/shell/loader';
import type { TypedText } from '@/shared/text/TypedText';
import './BrolixUiTextfield.css';

/** For a screen that waits for it, so that its rich text does not push everything else down when it appears. */
export const loadRichTextRenderer = loader(() => import('../richText/embeds/VoxnikEmbedRenderer'));

const VoxnikEmbedRenderer = lazyComponent(loadRichTextRenderer, module => module.VoxnikEmbedRenderer);

/** Shows a text as plain text, HTML or Markdown, according to its type. */
export const RenderedText = (typed: TypedText) =>
  typed.textType === textTypes.PLAIN ? (
    <div class="voxnik-control-textfield__plain">
      <FormattedText text={typed.text} links />
    </div>
  ) : (
    <div>
      <VoxnikEmbedRenderer {...typed} />
    </div>
  );
