import { h, isValidElement, type ComponentChildren } from 'preact';
import { fillParts, fillText, type TextValues } from '@/shared/texts/fillText';
import type { TextKey } from '@/shared/texts/TextKey';
import { Link } from '@/shell/components/Link';
import { RouterService } from '@/shell/services';
import type { RouteParams } from '@/start/routes/State';
import type { StateName } from '@/start/routes/routeTable';
import { parseMarkup, type MarkupElement, type MarkupNode } from './parseMarkup';
import { textWithPlurals } from './t';

/** `uiSref` is the state that a router link in the text leads to. */
type Values = TextValues & { uiSref?: StateName | { name: StateName; params?: RouteParams } };

/** A text whose links, bold parts and line breaks become elements. Values stay literal, and may be elements themselves. */
export function Text({ id, values = {} }: { id: TextKey; values?: Values }): ComponentChildren {
  return parseMarkup(textWithPlurals(id, values)).map(node => show(node, values));
}

function show(node: MarkupNode, values: Values): ComponentChildren {
  if (typeof node === 'string')
    return fillParts(node, values).map(part => (isValidElement(part) || Array.isArray(part) ? part : String(part)));

  const isComplete = (child: MarkupNode) => typeof child === 'string' || child.tag !== 'a' || addressOf(child, values);
  if (node.tag === 'span' && !node.children.every(isComplete)) return null;
  const children = node.children.map(child => show(child, values));
  if (node.tag === 'span') return children;
  if (node.tag !== 'a') return h(node.tag, null, children);
  const href = addressOf(node, values);
  if (!href) return children;
  return (
    <Link href={href} target={node.attributes.target ? '_blank' : undefined}>
      {children}
    </Link>
  );
}

function addressOf({ attributes }: MarkupElement, values: Values) {
  const { uiSref } = values;
  if (!attributes['ui-sref'] || !uiSref) return fillText(attributes.href ?? '', values);
  return typeof uiSref === 'string' ? RouterService().href(uiSref) : RouterService().href(uiSref.name, uiSref.params);
}
