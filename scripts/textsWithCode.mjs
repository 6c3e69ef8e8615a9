import path from 'node:path';
import { runnerImport } from 'vite';

const texts = path.join(import.meta.dirname, '../src/shared/texts');
const isPartOfKey = /^[\w.]*$/;
const isHost = ({ name }) => name === 'serveFromPage';

function nodesOf(node, found = []) {
  if (node.type) found.push(node);
  for (const child of Object.values(node)) if (child && typeof child === 'object') nodesOf(child, found);
  return found;
}

/**
 * The keys that a piece of code can come to: those it spells out, all that fit one of its templates, and all below a
 * beginning that it keeps apart, as in `const question = 'LIST.CONFIRM'`.
 * @param {object} syntaxTree
 * @param {string[]} keys
 */
export function keysNamedIn(syntaxTree, keys) {
  const spelled = new Set();
  const patterns = [];
  let joinsWords = false;
  for (const node of nodesOf(syntaxTree)) {
    if (node.type === 'Literal' && typeof node.value === 'string') spelled.add(node.value);
    if (node.type !== 'TemplateLiteral') continue;
    const fixed = node.quasis.map(({ value }) => value.raw);
    joinsWords ||= fixed[0] === '' && !!fixed[1]?.startsWith('.');
    if (fixed.length === 1) spelled.add(fixed[0]);
    else if (isPartOfKey.test(fixed.join('')) && /[A-Z]{2}/.test(fixed.join('')))
      patterns.push(new RegExp(`^${fixed.map(part => part.replaceAll('.', '\\.')).join('.*')}$`));
  }
  // A single word in capitals is more often the name of an action or a resource.
  const beginnings = [...spelled]
    .filter(text => /^[A-Z][\w.]+$/.test(text) && (joinsWords || text.includes('.')))
    .map(text => `${text}.`);
  return keys.filter(
    key =>
      spelled.has(key) ||
      patterns.some(pattern => pattern.test(key)) ||
      beginnings.some(beginning => key.startsWith(beginning)),
  );
}

/**
 * Begins each script of the build with the later English texts that its code names, so that a text is there whenever
 * its key is, and nobody has to say which feature needs which. `localization/textTables.ts` reads what they leave.
 * @returns {import('vite').Plugin}
 */
export function textsWithCode() {
  let english;
  let keys;
  let keysOfModule;
  return {
    name: 'texts-with-code',
    apply: 'build',
    async buildStart() {
      const { module } = await runnerImport(path.join(texts, 'laterTexts.ts'));
      english = Object.assign({}, ...module.laterTexts);
      keys = Object.keys(english);
      keysOfModule = new Map();
    },
    renderChunk(code, chunk, _, { chunks }) {
      // Tables of texts name every key, and use none.
      const modulesOf = ({ modules }) =>
        Object.entries(modules).filter(([id]) => !path.normalize(id).startsWith(texts));
      const keysOf = modules =>
        modules.flatMap(([id, module]) => {
          if (!keysOfModule.has(id)) keysOfModule.set(id, keysNamedIn(this.parse(module.code ?? ''), keys));
          return keysOfModule.get(id);
        });
      const carriedBy = carrier =>
        keysOf([
          ...modulesOf(carrier),
          // The worker's keys arrive in its messages, so their texts come with the second half of the page.
          ...(carrier.name === 'user' ? Object.values(chunks).filter(isHost).flatMap(modulesOf) : []),
        ]);

      // The chunks that this one imports have run before it, so their texts are there already.
      const known = new Set(chunk.imports.flatMap(file => (chunks[file] ? carriedBy(chunks[file]) : [])));
      const own = carriedBy(chunk).filter(key => !known.has(key));
      if (!own.length) return null;
      const table = Object.fromEntries(own.sort().map(key => [key, english[key]]));
      return { code: `Object.assign(globalThis.voxnikTexts ??= {}, ${JSON.stringify(table)});\n${code}`, map: null };
    },
  };
}
