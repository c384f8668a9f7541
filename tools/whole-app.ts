import { readdir } from 'node:fs/promises';
import type { ServerResponse } from 'node:http';
import { build, type Plugin, type Rolldown } from 'vite';
import { languageOf, words } from './words/plugin.ts';

/** Where tests find the app in one piece, and the files that go with it. */
const BASE = '/whole-app/';

/** Not for tests: these do something when they are loaded. */
const STARTS = ['main.ts', 'shell/storage/offline-worker.ts'];

/** What the test runner consists of is the same for every file as well. */
const KEPT = /^\/(node_modules|@|__vitest_browser__)/;

/** What makes films, and the modules that cannot be loaded without it. */
const FILMS = /\/mediabunny\/|\/media\/(editor\/(film|clip)|cleaned)\./;

/** A browser reads a script in half the time and memory when all its letters are plain ones. */
const plain = (code: string): string =>
  code.replace(/[\u0080-\uffff]/g, sign => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`);

/** Has the browser ask for this once, whatever others say of it later. */
function keep(response: ServerResponse): void {
  const set = response.setHeader.bind(response);
  set('Cache-Control', 'max-age=86400, immutable');
  response.setHeader = (name, value) => (name === 'Cache-Control' ? response : set(name, value));
}

/** Styles go into the page when the module that names them runs, as Vite's own server has it. */
const styles = (): Plugin => ({
  name: 'styles-in-page',
  enforce: 'pre',
  async resolveId(source, importer) {
    if (!source.endsWith('.css')) return;
    const found = await this.resolve(source, importer, { skipSelf: true });
    return found && `\0style:${found.id}.js`;
  },
  load: {
    filter: { id: /^\0style:/ },
    handler: id => `
      import css from ${JSON.stringify(`${id.slice('\0style:'.length, -'.js'.length)}?inline`)};
      const style = document.createElement('style');
      style.textContent = css;
      document.head.append(style);`,
  },
});

/**
 * Gives all test files the app in one piece that is made once: several hundred modules, asked for anew by each file,
 * take a browser longer than most tests. Each file still runs the modules that it needs, and only those, for itself.
 */
export function wholeApp(): Plugin {
  let root = '';
  let define: Record<string, string> | undefined;
  let made: Promise<Map<string, string | Uint8Array>> | undefined;

  async function make(): Promise<Map<string, string | Uint8Array>> {
    const sources = (await readdir(`${root}/src`, { recursive: true }))
      .map(file => file.replaceAll('\\', '/'))
      .filter(file => /(?<!\.test|\.d)\.ts$/.test(file) && !STARTS.includes(file));
    const { output } = (await build({
      configFile: false,
      root,
      define,
      mode: 'test',
      base: BASE,
      logLevel: 'error',
      plugins: [words(), styles()],
      build: {
        write: false,
        minify: false,
        target: 'esnext',
        assetsInlineLimit: 0,
        modulePreload: false,
        rolldownOptions: {
          input: Object.fromEntries(sources.map(file => [`src/${file.slice(0, -3)}`, `${root}/src/${file}`])),
          preserveEntrySignatures: 'strict',
          output: {
            // No module runs before somebody imports it, though all lie in one file.
            strictExecutionOrder: true,
            // Few tests read another language, or make a film.
            codeSplitting: {
              includeDependenciesRecursively: false,
              groups: [{ name: 'app', test: id => !languageOf(id) && !FILMS.test(id) }],
            },
            entryFileNames: '[name].js',
            chunkFileNames: '[name].js',
          },
        },
      },
    })) as Rolldown.RolldownOutput;
    return new Map(
      output.map(file => [BASE + file.fileName, file.type === 'chunk' ? plain(file.code) : file.source]),
    );
  }
  const files = () => (made ??= make());

  return {
    name: 'whole-app',
    enforce: 'pre',
    // What a test imports is not fetched ahead: it is there.
    config: () => ({ server: { preTransformRequests: false } }),
    configResolved(config) {
      ({ root, define } = config);
    },
    configureServer({ middlewares }) {
      middlewares.use(async ({ url = '' }, response, next) => {
        const [path = ''] = url.split('?');
        if (!path.startsWith(BASE)) {
          if (KEPT.test(path)) keep(response);
          return next();
        }
        const file = (await files()).get(path);
        if (!file) return next();
        keep(response);
        if (/\.(js|svg)$/.test(path))
          response.setHeader('Content-Type', path.endsWith('js') ? 'text/javascript' : 'image/svg+xml');
        response.end(file);
      });
    },
    async resolveId(source, importer, options) {
      if (!importer || !source.startsWith('.')) return;
      const found = await this.resolve(source, importer, { skipSelf: true });
      const file = found?.id.slice(root.length + 1);
      if (!file?.startsWith('src/')) return found;
      // Vite looks for packages to prepare: in here are none left.
      if ('scan' in options && options.scan) return '\0whole-app';
      const whole = `${BASE}${file.replace(/\.ts$/, '.js')}`;
      return (await files()).has(whole) ? whole : found;
    },
  };
}
