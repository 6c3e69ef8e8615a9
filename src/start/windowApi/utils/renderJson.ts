import { kebabCase } from 'es-toolkit';
import { escapeHtml } from '@/shared/text/escapeHtml';
import { validateParameters } from '@/shared/validateParameters';

interface Template {
  tag?: string;
  classes?: string | string[];
  attributes?: Record<string, unknown>;
  style?: Record<string, unknown>;
  children?: Template[];
  text?: string;
  /** The one member that is not escaped. */
  html?: string;
}

const selfClosing = 'area base br col command embed hr img input keygen link meta param source track wbr'.split(' ');

const attribute = ([name, value]: [string, unknown]) =>
  ` ${kebabCase(name)}="${escapeHtml(String(value).replaceAll('"', "'"))}"`;

/** Markup as a text, for outside scripts. The client's own screens are made of elements. */
export function renderJson(template: Template | Template[]): string {
  if (Array.isArray(template)) return template.map(renderJson).join('');
  const { tag, classes, attributes, style, children, text, html } = validateParameters(template, {
    tag: { type: 'string', default: 'div', customCheck: tag => /^[a-z][\w:-]*$/i.test(String(tag)) },
    classes: { type: ['string', 'array'], default: '' },
    attributes: { type: 'object', default: {} },
    style: { type: ['object', 'undefined'] },
    children: { type: 'array', default: [] },
    text: { type: 'string', default: '' },
    html: { type: 'string', default: '' },
  });
  const className = [classes].flat().join(' ');
  const rules = style && Object.entries(style).map(([name, value]) => `${kebabCase(name)}:${value};`);
  const all = { ...(className && { class: className }), ...attributes, ...(rules && { style: rules.join('') }) };
  const opening = `<${tag}${Object.entries(all).map(attribute).join('')}`;
  if (selfClosing.includes(tag)) return `${opening}/>`;
  return `${opening}>${escapeHtml(text) || html || renderJson(children)}</${tag}>`;
}
