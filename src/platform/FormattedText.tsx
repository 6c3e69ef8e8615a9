import type { ComponentChildren } from 'preact';
import { Link } from '@/shell/components/Link';
import { linkTokens, mentionTokens, searchTokens } from './textTokens';

interface Props {
  text: string | null | undefined;
  /** Marks every occurrence of any of these words. */
  searchWords?: string | readonly string[];
  /** Turns web and mail addresses into links. */
  links?: boolean;
  /** Sets "@name" in bold. */
  mentions?: boolean;
}

/** A person's text with its search matches, links and mentions as elements. Whatever it says stays literal. */
export function FormattedText({ text, searchWords, links, mentions }: Props): ComponentChildren {
  const marked = (part: string) =>
    searchTokens(part, searchWords).map(({ text, match }) =>
      match ? <span class="voxnik-highlight-match">{text}</span> : text,
    );

  const withMentions = (part: string) =>
    mentions
      ? mentionTokens(part).map(({ text, match }) => (match ? <b>{marked(text)}</b> : marked(text)))
      : marked(part);

  if (!text) return null;
  if (!links) return withMentions(text);
  return linkTokens(text).map(({ text, href }) =>
    href ? <Link href={href}>{marked(text)}</Link> : withMentions(text),
  );
}
