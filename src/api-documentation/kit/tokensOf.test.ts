import { expect, test } from 'vitest';
import { type CodeLanguage, tokensOf } from './tokensOf';

test.each<[CodeLanguage, string, string]>([
  ['json', '{"a b": ["x: \\"y\\"", -1.5, true]}', 'attr "a b", string "x: \\"y\\"", number -1.5, literal true'],
  ['js', '{\n  "a": 1, // the "first"\n}', 'attr "a", number 1, comment // the "first"'],
  [
    'http',
    'GET /api/v1 HTTP/1.1\nContent-Type: text\n\n{"a": 1}',
    'keyword GET, keyword HTTP/1.1, attr Content-Type, attr "a", number 1',
  ],
  ['bash', "curl -H 'Key: a' http://x/#b # done", "keyword curl, attr -H, string 'Key: a', comment # done"],
])('%s is cut into its tokens, and nothing is lost', (language, code, tokens) => {
  const all = tokensOf(code, language);
  expect(all.flatMap(({ kind, text }) => (kind ? `${kind} ${text}` : [])).join(', ')).toBe(tokens);
  expect(all.map(({ text }) => text).join('')).toBe(code);
});
