import { spawn } from 'node:child_process';
import { installPackages, needChromium, root } from './install.mjs';

installPackages();
process.env.CHROMIUM = needChromium();
process.env.VITE_DOMAIN ??= 'localhost';
process.env.VITE_DHOW ??= 'Nyota';
process.env.WHOLE_APP = 'yes';

const bin = name => `node_modules/.bin/${name}`;
const files = process.argv.slice(2);
const SERVER = 'Tests of the server';
const checks = [
  ['Format and lint', bin('biome'), ['check', '.']],
  ['Types', bin('tsc'), ['--noEmit']],
  ['Words', 'node', ['tools/words.mjs']],
  ['Rules without a page', 'node', ['tools/server-imports.mjs']],
  ['Build', bin('vite'), ['build', '--logLevel', 'warn']],
  [SERVER, bin('vitest'), ['run', '--project=server', '--maxWorkers=4', '--passWithNoTests', ...files]],
];

/** Runs a command beside others; gives what it wrote, and whether it succeeded. */
function runs(command, args, options = {}) {
  const run = spawn(command, args, { cwd: root, stdio: ['ignore', 'pipe', 'pipe', 'ipc'], ...options });
  const ended = new Promise(done => {
    let text = '';
    for (const output of [run.stdout, run.stderr])
      output?.setEncoding('utf8').on('data', part => {
        text += part;
      });
    run.on('error', error => done({ text: `${error.message}\n`, succeeded: false }));
    run.on('close', code => done({ text, succeeded: code === 0 }));
  });
  return { run, ended };
}

// Nothing waits for another but journeys through the built app, which are told when it is there. Some pages mostly wait: so
// there are more than processors. And whoever leads them all has too much to do for one: two halves have one each.
const halves = files.length ? [[]] : [['--shard=1/2'], ['--shard=2/2']];
const tests = halves.map((half, at) =>
  runs(
    bin('vitest'),
    ['run', '--project=app*', `--maxWorkers=${12 / halves.length}`, '--passWithNoTests', ...half, ...files],
    {
      env: { ...process.env, HALF: String(at) },
      // The second one tells what it has seen when it is through.
      ...(at === 0 && { stdio: ['inherit', 'inherit', 'inherit', 'ipc'] }),
    },
  ),
);
const failed = [];
await Promise.all(
  checks.map(async ([name, command, args]) => {
    const { text, succeeded } = await runs(command, args, { stdio: ['ignore', 'pipe', 'pipe'] }).ended;
    if (text.trim() || !succeeded) console.log(`\n${name}\n${text}`);
    if (!succeeded) {
      failed.push(name);
      if (name !== SERVER) for (const { run } of tests) run.kill();
    } else if (name === 'Build') for (const { run } of tests) if (run.connected) run.send('built');
  }),
);
for (const { text, succeeded } of await Promise.all(tests.map(({ ended }) => ended))) {
  console.log(text);
  if (!succeeded && !failed.length) failed.push('Tests');
}
if (failed.length) {
  console.error(`\n${failed.join(', ')}: failed.`);
  process.exitCode = 1;
}
