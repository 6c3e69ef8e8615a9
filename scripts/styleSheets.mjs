import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import path from 'node:path';

const require = createRequire(import.meta.url);
const read = file => readFileSync(file, 'utf8');

/** The set draws with 2; a thinner line sits better beside text. */
const strokeWidth = 1.75;

function vxRules(mappingFile) {
  const { icons } = require('@iconify-json/tabler/icons.json');
  return Object.entries(JSON.parse(read(mappingFile))).map(([name, source]) => {
    if (!icons[source]) throw new Error(`The icon set has no "${source}" (asked for by vx-${name}).`);
    const body = icons[source].body.replaceAll('stroke-width="2"', `stroke-width="${strokeWidth}"`);
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24">${body}</svg>`;
    return `.vx-${name}{--icon:url("data:image/svg+xml,${svg.replaceAll('"', "'").replaceAll('#', '%23')}")}`;
  });
}

/** Only the code points: the package's own sheet would bring five more font files and rules that are not ours. */
function faRules() {
  return read(require.resolve('font-awesome/css/font-awesome.css')).match(
    /(?:\.fa-[\w-]+:before,?\s*)+\{\s*content:[^}]+\}/g,
  );
}

/**
 * Starts every sheet with the order of the layers, because the first sheet that names a layer fixes its rank and late
 * code brings its sheets in any order; and appends the glyphs to the icons' sheet.
 * @returns {import('vite').Plugin}
 */
export function styleSheets() {
  return {
    name: 'style-sheets',
    enforce: 'pre',
    transform: {
      filter: { id: /\/src\/.*\.css$/ },
      handler(source, file) {
        let code = `@layer reset, kit, feature, theme;${source}`;
        if (file.endsWith('/ui/icons/Icon.css')) {
          const mappingFile = path.join(path.dirname(file), 'vxIcons.json');
          this.addWatchFile(mappingFile);
          code += `@layer kit{${[...vxRules(mappingFile), ...faRules()].join('\n')}}`;
        }
        return { code, map: null };
      },
    },
  };
}
