import { createHash } from 'node:crypto';

const hashed = source => `'sha256-${createHash('sha256').update(source).digest('base64')}'`;

/**
 * Gives the built page its Content-Security-Policy, the second wall around other people's markup: whatever slipped past
 * the sanitiser could run no script. It stands in the page itself, because only the build knows the start scripts and
 * the cloud pickers' hosts. The phone shell brings scripts of its own, and sets its own policy.
 * @returns {import('vite').Plugin}
 */
export function pagePolicy() {
  let env;
  return {
    name: 'page-policy',
    apply: (_, { command, mode }) => command === 'build' && mode !== 'phone',
    configResolved: config => void (env = config.env),
    transformIndexHtml: {
      order: 'post',
      handler(html) {
        const inline = [...html.matchAll(/<script>(.*?)<\/script>/gs)].map(([, source]) => hashed(source));
        const pickers = Object.entries(env)
          .filter(([name, address]) => name.endsWith('_SCRIPT_URL') && URL.canParse(address))
          .map(([, address]) => new URL(address).origin);
        const policy = [
          ["script-src 'self'", ...inline, ...pickers].join(' '),
          // The preview of a PDF inherits this policy, and the browser's viewer is an object in it.
          'object-src blob:',
          "base-uri 'none'",
          "form-action 'self'",
        ].join('; ');
        return html.replace(
          /<meta charset[^>]*>/,
          `$&\n    <meta http-equiv="Content-Security-Policy" content="${policy}" />`,
        );
      },
    },
  };
}
