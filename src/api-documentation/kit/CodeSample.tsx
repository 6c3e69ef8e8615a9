import { type CodeLanguage, tokensOf } from './tokensOf';

export const CodeSample = ({ language, code }: { language: CodeLanguage; code: string }) => (
  <pre>
    <code class={`language-${language}`}>
      {tokensOf(code, language).map(({ kind, text }, index) =>
        kind ? (
          <span key={index} class={`hljs-${kind}`}>
            {text}
          </span>
        ) : (
          text
        ),
      )}
    </code>
  </pre>
);

export const JsonSample = ({ value, indent = 4 }: { value: unknown; indent?: number }) => (
  <CodeSample language="json" code={JSON.stringify(value, null, indent)} />
);
