import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { installPackages, needChromium, root } from './install.mjs';

installPackages();
process.env.CHROMIUM = needChromium();
process.env.VITE_DOMAIN ??= 'localhost';
process.env.VITE_DHOW ??= 'Nyota';
process.env.WHOLE_APP = 'yes';

const bin = name => `node_modules/.bin/${name}`;
const files = process.argv.slice(2);
const WITHOUT_PAGE = 'Tests without a page';
/** Nothing takes so long that is not stuck, ms. */
const timeout = 45 * 60_000;
const checks = [
  ['Format and lint', bin('biome'), ['check', '.']],
  // Several checkers at once would be done sooner, but twice the work.
  ['Types', bin('tsc'), ['--noEmit', '--checkers', '1']],
  ['Words', 'node', ['tools/words.mjs']],
  ['Imports', 'node', ['tools/imports.mjs']],
  ['Taps by mistake', 'node', ['tools/slips.mjs']],
  ['Answers', 'node', ['tools/answers.mjs', '--check']],
  ['Build', bin('vite'), ['build', '--logLevel', 'warn']],
  [WITHOUT_PAGE, bin('vitest'), ['run', '--project=!app*', '--maxWorkers=4', '--passWithNoTests', ...files]],
];

/** Runs a command beside others; gives what it wrote, and whether it succeeded. */
const runs = (command, args) =>
  new Promise(done => {
    const run = spawn(command, args, { cwd: root, timeout, stdio: ['ignore', 'pipe', 'pipe'] });
    let text = '';
    for (const output of [run.stdout, run.stderr])
      output.setEncoding('utf8').on('data', part => {
        text += part;
      });
    run.on('error', error => done({ text: `${error.message}\n`, succeeded: false }));
    run.on('close', code => done({ text, succeeded: code === 0 }));
  });

// Nothing waits for another but journeys through the built app, which are told when it is there.
const tests = spawn(bin('vitest'), ['run', '--project=app*', '--passWithNoTests', ...files], {
  cwd: root,
  timeout,
  stdio: ['inherit', 'inherit', 'inherit', 'ipc'],
});
const passed = once(tests, 'exit');
const failed = [];
await Promise.all(
  checks.map(async ([name, command, args]) => {
    const { text, succeeded } = await runs(command, args);
    if (text.trim() || !succeeded) console.log(`\n${name}\n${text}`);
    if (!succeeded) {
      failed.push(name);
      if (name !== WITHOUT_PAGE) tests.kill();
    } else if (name === 'Build' && tests.connected) tests.send('built');
  }),
);
const [code] = await passed;
if (code !== 0 && !failed.length) failed.push('Tests');
if (failed.length) {
  console.error(`\n${failed.join(', ')}: failed.`);
  process.exitCode = 1;
}
