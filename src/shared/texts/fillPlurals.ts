import type { TextValues } from './fillText';

/** `{ users, plural, one {1 user} other {# users} }`. The forms hold no braces of their own. */
const plural = /\{\s*(\w+)\s*,\s*plural\s*,((?:\s*=?\w+\s*\{[^{}]*\})+)\s*\}/g;
const form = /(=?\w+)\s*\{([^{}]*)\}/g;

/**
 * The plurals of the ICU message format, which is all of it that texts use. Its library would add 9 KB to every start.
 * The text around them may hold `{{ placeholders }}`, which stay as they are.
 */
export const fillPlurals = (pattern: string, language: string, values: TextValues = {}): string =>
  pattern.replace(plural, (_, name: string, formsText: string) => {
    const count = Number(values[name] ?? 0);
    const forms = Object.fromEntries([...formsText.matchAll(form)].map(([, kind, words]) => [kind, words]));
    const words: string =
      forms[`=${count}`] ?? forms[new Intl.PluralRules(language).select(count)] ?? forms.other ?? '';
    return words.replaceAll('#', count.toLocaleString(language));
  });
