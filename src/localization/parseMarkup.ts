export interface MarkupElement {
  /** A "span" is a part that only makes sense with the address of its link. */
  tag: 'a' | 'b' | 'strong' | 'i' | 'br' | 'span';
  attributes: Record<string, string | undefined>;
  children: MarkupNode[];
}

export type MarkupNode = string | MarkupElement;

/** The few tags that the tables use, as a tree. Everything else, placeholders included, stays text. */
export function parseMarkup(text: string): MarkupNode[] {
  const root: MarkupNode[] = [];
  const open = [root];
  let end = 0;
  for (const match of text.matchAll(/<(\/?)(a|b|strong|i|br|span)(\s[^>]*|\/)?>/g)) {
    const [whole, isClosing, tag, attributeText = ''] = match;
    const siblings = open.at(-1) ?? root;
    siblings.push(text.slice(end, match.index));
    end = match.index + whole.length;
    if (isClosing) {
      if (open.length > 1) open.pop();
      continue;
    }
    const pairs = [...attributeText.matchAll(/([\w-]+)="([^"]*)"/g)].map(([, name, value]) => [name, value]);
    const element = { tag, attributes: Object.fromEntries(pairs), children: [] } as MarkupElement;
    siblings.push(element);
    if (tag !== 'br') open.push(element.children);
  }
  (open.at(-1) ?? root).push(text.slice(end));
  return root;
}
