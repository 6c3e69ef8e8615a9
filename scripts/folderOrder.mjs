import path from 'node:path';

const root = path.join(import.meta.dirname, '..');

/** The floors of the house. A folder takes values from the floors before its own, never from a neighbour. */
const floors = [
  ['shared'],
  ['sdk'],
  ['shell'],
  ['localization', 'platform'],
  ['css', 'ui'],
  ['lists'],
  ['access'],
  ['accounts'],
  ['activity'],
  ['addons'],
  ['controls'],
  ['entries'],
  ['collection'],
  ['views/common'],
  ['views/*'],
  ['import', 'msteams', 'admin', 'api-documentation', 'debug'],
  ['apps/*'],
  ['start'],
];

/** Where a file lives: its folder, and that folder's floor (-1 outside the house). */
function placeOf(file) {
  const [top, folder, inner] = path.relative(root, file).split(path.sep);
  if (top !== 'src') return { name: top, floor: -1 };
  const nested = folder === 'views' || folder === 'apps';
  const name = nested ? `${folder}/${inner}` : folder;
  const floorOf = wanted => floors.findIndex(floor => floor.includes(wanted));
  return { name, floor: floorOf(name) === -1 ? floorOf(`${folder}/*`) : floorOf(name) };
}

function mayImport(from, to, typesOnly) {
  if (from.name === to.name) return true;
  if (from.name === 'server') return to.name === 'shared';
  if (from.floor === -1 || to.floor === -1) return false;
  return to.floor < from.floor || (typesOnly && from.name !== 'shared');
}

/** Tests and their support put real parts of every floor together. */
const isExempt = file => /\.test\.tsx?$|^(e2e|bench|scripts|src\/testing)\/|\/testing\/|^[^/]+$/.test(file);

const folderOrder = {
  create(context) {
    if (isExempt(path.relative(root, context.filename).replaceAll(path.sep, '/'))) return {};
    const from = placeOf(context.filename);

    function check(node) {
      const source = node.source?.value;
      if (typeof source !== 'string' || !/^(\.|@\/)/.test(source)) return;
      const to = placeOf(
        source.startsWith('@/')
          ? path.join(root, 'src', source.slice(2))
          : path.resolve(path.dirname(context.filename), source),
      );
      if (!mayImport(from, to, node.importKind === 'type' || node.exportKind === 'type'))
        context.report({ node, message: `"${from.name}" may not import from "${to.name}"; see ARCHITECTURE.md.` });
    }

    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    };
  },
};

export default { meta: { name: 'house' }, rules: { 'folder-order': folderOrder } };
