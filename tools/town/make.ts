/*
 * Builds the coast and the town from the same shores and writes both data files; town.json must
 * already exist, since its layout is carried over.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import type { CoastFile } from '../../src/map/types';
import type { TownFile } from '../../src/town/types';
import { atlasShore } from './atlas';
import { coast } from './coast';
import { coastFile, streetFile } from './files';
import { town } from './town';

const COAST = new URL('../../src/data/coast.json', import.meta.url);
const TOWN = new URL('../../src/data/town.json', import.meta.url);

const write = (file: URL, content: CoastFile | TownFile): void =>
  writeFileSync(file, `${JSON.stringify(content)}\n`);

/** The layout is made by the app itself and stays until it is made anew. */
const { layout } = JSON.parse(readFileSync(TOWN, 'utf8')) as TownFile;
const shores = coast(atlasShore());
write(COAST, coastFile(shores));
// Without a layout the spread adds no key. The town is built before the write begins, so an error
// there keeps the old file.
write(TOWN, { street: streetFile(town(shores)), ...(layout && { layout }) });
