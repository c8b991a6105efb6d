// Screens take everything from the kit's one entry. To load only what a screen names, each import is led on to the file
// that holds the part: `import { Button } from '#/ui'` reads as `import { Button } from '#/ui/Button'`.
const { readFileSync } = require('node:fs');
const path = require('node:path');

const kit = path.join(__dirname, '../src/ui');
const index = path.join(kit, 'index.ts');
const placeOf = (name, importer) =>
  name.startsWith('#/') ? path.join(kit, '..', name.slice(2)) : path.resolve(path.dirname(importer), name);
const readHomes = () =>
  new Map(
    [...readFileSync(index, 'utf8').matchAll(/export \{([^}]+)\} from '([^']+)'/g)].flatMap(([, names, file]) =>
      names.split(',').map((name) => [name.trim().replace('type ', ''), placeOf(file, index)]),
    ),
  );
let homes = readHomes();
const homeOf = (name) => {
  // A part may be new since the bundler was started.
  if (!homes.has(name)) homes = readHomes();
  return homes.get(name);
};

module.exports = ({ types: t }) => ({
  name: 'kit-imports',
  visitor: {
    ImportDeclaration(declaration, { filename }) {
      const { specifiers, source, importKind } = declaration.node;
      if (importKind === 'type' || !filename || placeOf(source.value, filename) !== kit) return;
      declaration.replaceWithMultiple(
        specifiers.map((specifier) =>
          t.importDeclaration(
            [specifier],
            t.stringLiteral(`./${path.relative(path.dirname(filename), homeOf(specifier.imported.name))}`),
          ),
        ),
      );
    },
  },
});
