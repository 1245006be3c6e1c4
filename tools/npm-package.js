// Takes files out of a package of npm, which is fetched once into a folder. Nothing of it is installed or run.
'use strict';
const {execFileSync, spawnSync} = require('node:child_process');
const crypto = require('node:crypto');
const fs = require('node:fs');
const path = require('node:path');

// The name has the form "name@version" or "@scope/name@version". Returns a function from a path in the package to the
// bytes of that file.
exports.fetchPackage = (name, sha256, folder) => {
  const tarball = path.join(folder, name.replace(/^@/, '').replace(/[@/]/g, '-') + '.tgz');
  const isRight = () =>
    fs.existsSync(tarball) && crypto.createHash('sha256').update(fs.readFileSync(tarball)).digest('hex') === sha256;
  fs.mkdirSync(folder, {recursive: true});
  if (!isRight()) {
    const words = ['pack', '--prefer-offline', '--ignore-scripts', '--loglevel=error', name];
    if (spawnSync('npm', words, {cwd: folder, stdio: ['ignore', 'ignore', 'inherit']}).status !== 0) {
      console.error(`The build needs ${name} from the npm registry once, and could not fetch it.`);
      process.exit(1);
    }
  }
  if (!isRight()) throw new Error(`${tarball} is not what ${name} should be: its checksum differs`);
  return (inside) => execFileSync('tar', ['-xzOf', tarball, inside], {maxBuffer: Infinity});
};
