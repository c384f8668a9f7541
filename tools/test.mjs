import { spawn } from 'node:child_process';
import { does, installPackages, needChromium, root } from './install.mjs';

installPackages();
process.env.CHROMIUM = needChromium();
process.env.VITE_DOMAIN ??= 'localhost';
process.env.VITE_DHOW ??= 'Nyota';
process.env.WHOLE_APP = 'yes';

const bin = name => `node_modules/.bin/${name}`;
const checks = [
  ['Format and lint', bin('biome'), ['check', '.']],
  ['Types', bin('tsc'), ['--noEmit']],
  ['Words', 'node', ['tools/words.mjs']],
  ['Rules without a page', 'node', ['tools/server-imports.mjs']],
  ['Build', bin('vite'), ['build', '--logLevel', 'warn']],
];

/** Runs a command beside others; gives what it wrote, and whether it succeeded. */
const runs = (command, args) =>
  new Promise(done => {
    const run = spawn(command, args, { cwd: root, stdio: ['ignore', 'pipe', 'pipe'] });
    let text = '';
    for (const output of [run.stdout, run.stderr])
      output.setEncoding('utf8').on('data', part => {
        text += part;
      });
    run.on('error', error => done({ text: `${error.message}\n`, succeeded: false }));
    run.on('close', code => done({ text, succeeded: code === 0 }));
  });

// None of them needs another: they begin together, and what they say comes in this order.
const begun = checks.map(([name, command, args]) => [name, runs(command, args)]);
const failed = [];
for (const [name, run] of begun) {
  console.log(`\n${name}`);
  const { text, succeeded } = await run;
  process.stdout.write(text);
  if (!succeeded) failed.push(name);
}
if (!failed.length) {
  console.log('\nTests');
  if (!does(bin('vitest'), ['run', ...process.argv.slice(2)])) failed.push('Tests');
}
if (failed.length) {
  console.error(`\n${failed.join(', ')}: failed.`);
  process.exitCode = 1;
}
