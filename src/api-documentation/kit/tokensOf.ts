export type CodeLanguage = 'json' | 'js' | 'http' | 'bash';

type TokenKind = 'attr' | 'string' | 'number' | 'literal' | 'comment' | 'keyword';

const json =
  /(?<attr>"(?:\\.|[^"\\])*"(?=\s*:))|(?<string>"(?:\\.|[^"\\])*")|(?<literal>\b(?:true|false|null)\b)|(?<number>-?\b\d+(?:\.\d+)?\b)/;

const patterns: Record<CodeLanguage, RegExp> = {
  json: new RegExp(json, 'g'),
  js: new RegExp(`(?<comment>//.*)|${json.source}`, 'g'),
  http: new RegExp(`(?<keyword>^(?:GET|POST|PUT|DELETE)\\b|HTTP/1\\.1)|^(?<name>[\\w-]+)(?=: )|${json.source}`, 'gm'),
  bash: /(?<comment>(?<=^|\s)#.*)|(?<string>"(?:\\.|[^"\\])*"|'[^']*')|(?<keyword>^\w+)|(?<attr>(?<=\s)-{1,2}[A-Za-z-]+)/gm,
};

/** Cuts code into pieces that give the code again when joined; those without a kind are plain. */
export function tokensOf(code: string, language: CodeLanguage): { kind?: TokenKind; text: string }[] {
  const tokens: ReturnType<typeof tokensOf> = [];
  let end = 0;
  for (const { 0: text, index, groups = {} } of code.matchAll(patterns[language])) {
    if (index > end) tokens.push({ text: code.slice(end, index) });
    const kind = Object.keys(groups).find(name => groups[name] !== undefined);
    tokens.push({ kind: (kind === 'name' ? 'attr' : kind) as TokenKind, text });
    end = index + text.length;
  }
  if (end < code.length) tokens.push({ text: code.slice(end) });
  return tokens;
}
