import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';

/** Where a town's uploads lie, by file name. */
export interface Media {
  read(name: string): Uint8Array<ArrayBuffer> | undefined;
  write(name: string, bytes: Uint8Array<ArrayBuffer>): void;
  remove(name: string): void;
}

/** Where a town lasts while its server is away. */
export interface Store {
  read(): string | undefined;
  /** `text` gives the town as it is; it is asked for only where it is needed. Done when the town is kept. */
  write(text: () => string): Promise<void> | void;
  media: Media;
  /** Encrypted papers of people and businesses. No page gives them out. */
  papers: Media;
}

/** For each moment that a town is written, the server answers for so many. */
const REST = 2;

/**
 * In one file; a write replaces it whole, so a server that is killed meanwhile leaves the old one. All who come while it
 * is written, or shortly after, share the next write and wait for it.
 */
export function fileStore(dir: string, fresh = false): Store {
  const file = join(dir, 'town.json');
  const [media, papers] = [join(dir, 'media'), join(dir, 'papers')];
  if (fresh) for (const old of [file, media, papers]) rmSync(old, { recursive: true, force: true });
  for (const folder of [media, papers]) mkdirSync(folder, { recursive: true });
  let next: Promise<void> | undefined;
  let free = Promise.resolve();
  return {
    read: () => readIfThere(file)?.toString(),
    write(text) {
      next ??= free.then(() => {
        next = undefined;
        const began = performance.now();
        const written = replace(file, text());
        free = written.catch(() => {}).then(() => wait(REST * (performance.now() - began)));
        return written;
      });
      return next;
    },
    media: mediaIn(media),
    papers: mediaIn(papers),
  };
}

async function replace(file: string, text: string): Promise<void> {
  await writeFile(`${file}.new`, text);
  await rename(`${file}.new`, file);
}

export const mediaIn = (dir: string): Media => ({
  read: name => readIfThere(join(dir, name)),
  write: (name, bytes) => writeFileSync(join(dir, name), bytes),
  remove: name => rmSync(join(dir, name), { force: true }),
});

export function memoryStore(): Store {
  let saved: (() => string) | undefined;
  return {
    read: () => saved?.(),
    write: text => {
      saved = text;
    },
    media: mediaInMemory(),
    papers: mediaInMemory(),
  };
}

function mediaInMemory(): Media {
  const files = new Map<string, Uint8Array<ArrayBuffer>>();
  return {
    read: name => files.get(name),
    write: (name, bytes) => files.set(name, bytes),
    remove: name => files.delete(name),
  };
}

function readIfThere(file: string) {
  try {
    return readFileSync(file);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
    throw error;
  }
}
