import { writeFileSync } from 'node:fs';
import { atlasShore } from './atlas';
import { coast } from './coast';
import { coastFile, townFile } from './files';
import { town } from './town';

const data = new URL('../../src/data/', import.meta.url);
const write = (name: string, content: unknown): void =>
  writeFileSync(new URL(name, data), `${JSON.stringify(content)}\n`);

const shores = coast(atlasShore());
write('coast.json', coastFile(shores));
write('town.json', townFile(town(shores)));
