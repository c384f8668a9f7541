import { mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** Where a town's uploads lie, by file name. */
export interface Media {
  read(name: string): Uint8Array<ArrayBuffer> | undefined;
  write(name: string, bytes: Uint8Array<ArrayBuffer>): void;
}

/** Where a town lasts while its server is away. */
export interface Store {
  read(): string | undefined;
  /** `text` gives the town as it is; it is asked for only where it is needed. */
  write(text: () => string): void;
  media: Media;
  /** Encrypted papers of people and businesses. No page gives them out. */
  papers: Media;
}

/** In one file; a write replaces it whole, so a server that is killed meanwhile leaves the old one. */
export function fileStore(dir: string, fresh = false): Store {
  const file = join(dir, 'town.json');
  const [media, papers] = [join(dir, 'media'), join(dir, 'papers')];
  if (fresh) for (const old of [file, media, papers]) rmSync(old, { recursive: true, force: true });
  for (const folder of [media, papers]) mkdirSync(folder, { recursive: true });
  return {
    read: () => readIfThere(file)?.toString(),
    write(text) {
      writeFileSync(`${file}.new`, text());
      renameSync(`${file}.new`, file);
    },
    media: mediaIn(media),
    papers: mediaIn(papers),
  };
}

export const mediaIn = (dir: string): Media => ({
  read: name => readIfThere(join(dir, name)),
  write: (name, bytes) => writeFileSync(join(dir, name), bytes),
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
  return { read: name => files.get(name), write: (name, bytes) => files.set(name, bytes) };
}

function readIfThere(file: string) {
  try {
    return readFileSync(file);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
    throw error;
  }
}
