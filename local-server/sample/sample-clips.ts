/*
 * Ties sample listings to short videos and serves the files. sampleClips gives a listing the
 * addresses of its video and poster, and clipFile takes such a file name apart again, so the
 * "clip-" prefix and the two endings must agree in both.
 */
import { fileURLToPath } from 'node:url';
import type { Context } from 'hono';
import type { Clip } from '../../src/places/types';
import { mediaIn } from '../town/store';

/** The clips of sample listings, by the packaged listing or by the title. */
const CLIPS: Record<string, string> = {
  'sail-sunset': 'sunset-sail',
  'exp-0001': 'dinner-on-deck',
  'Full-moon dinner on deck': 'full-moon',
  'sail-manda': 'sandbank-sail',
  'evt-0001': 'regatta',
  'fish-charter': 'big-game',
  'Snorkel the coral garden': 'coral-garden',
  'acc-0002': 'hammock',
  'kip-beach': 'long-beach',
  'exp-0002': 'lane-walk',
  'food-swahili-mama': 'friday-table',
  'stay-velora': 'pool-court',
};

export const sampleClips = (listing: string): Clip[] | undefined => {
  const name = CLIPS[listing];
  return name ? [{ url: `/media/clip-${name}.webm`, poster: `/media/clip-${name}.webp` }] : undefined;
};

const FILES = mediaIn(fileURLToPath(new URL('clips', import.meta.url)));
const TYPES: Record<string, string> = { webm: 'video/webm', webp: 'image/webp' };

/** Sends a sample clip or its first picture, whole or the part that a player asks for. */
export function clipFile(c: Context): Response | Promise<Response> {
  // The name may hold only word characters and hyphens, so no slash or dot gets into the path.
  // Without a match it stays empty, nothing is read, and the answer is 404.
  const [, name = '', kind = ''] = /^clip-([\w-]+)\.(webm|webp)$/.exec(c.req.param('clip') ?? '') ?? [];
  const bytes = name && FILES.read(`${name}.${kind}`);
  if (!bytes) return c.notFound();
  const headers = {
    'Content-Type': TYPES[kind]!,
    'Accept-Ranges': 'bytes',
    'Cache-Control': 'max-age=86400',
  };
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(c.req.header('Range') ?? '') ?? [];
  if (!from || Number(from) >= bytes.length) return c.body(bytes, 200, headers);
  // Both ends are included, hence the + 1 in slice: of 1000 bytes, "bytes=900-" gives 900 to 999.
  const end = Math.min(bytes.length - 1, to ? Number(to) : bytes.length);
  const range = `bytes ${from}-${end}/${bytes.length}`;
  return c.body(bytes.slice(Number(from), end + 1), 206, { ...headers, 'Content-Range': range });
}
