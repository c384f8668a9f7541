import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { findChromium } from './chromium.mjs';

export const root = fileURLToPath(new URL('..', import.meta.url));

/** Runs a command in the project's folder, its output shown; gives whether it succeeded. */
export function does(command, args, options = {}) {
  const run = spawnSync(command, args, { cwd: root, stdio: 'inherit', ...options });
  return run.status === 0;
}

const read = file => readFileSync(`${root}/${file}`, 'utf8');

function packagesFit() {
  if (!existsSync(`${root}/node_modules/.package-lock.json`)) return false;
  const wanted = JSON.parse(read('package-lock.json')).packages;
  const there = JSON.parse(read('node_modules/.package-lock.json')).packages;
  return Object.entries(wanted).every(
    ([path, { version, optional }]) => !path || optional || there[path]?.version === version,
  );
}

/** Installs the packages when they are missing or of another version. */
export function installPackages() {
  if (packagesFit()) return;
  console.log('Installing packages…');
  if (!does('npm', ['ci', '--no-audit', '--no-fund', '--ignore-scripts'])) {
    console.error('The packages could not be installed: see above.');
    process.exit(1);
  }
}

/** Finds Chromium, or installs it with the system's package manager. */
export function needChromium() {
  const found = findChromium();
  if (found) return found;
  console.log('Installing Chromium…');
  const quiet = { stdio: 'ignore', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } };
  const installed =
    does('apt-get', ['update'], quiet) &&
    does('apt-get', ['install', '-y', 'chromium-headless-shell'], quiet) &&
    findChromium();
  if (installed) return installed;
  console.error('The tests need Chromium: install it, or name its program in the setting CHROMIUM.');
  process.exit(1);
}
