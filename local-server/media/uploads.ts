import { randomBytes } from 'node:crypto';
import { fileURLToPath } from 'node:url';
import type { Context } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import sharp from 'sharp';
import { cleaned } from '../../src/media/cleaned';
import { LARGEST_FILM } from '../../src/media/film-size';
import type { Uploaded, UploadedVideo } from '../../src/media/types';
import { CUT, HEIC, isCut, isHeic, UNREADABLE } from '../../src/media/unreadable';
import { SHEET } from '../../src/places/limits';
import type { Levels } from '../../src/staff/upkeep/types';
import { type Ask, type Routes, refuse, signedIn } from '../asking/ask';
import type { Pages } from '../asking/folder';
import { isForm } from '../asking/reply';
import { SAMPLE_FILES } from '../sample/files';
import { levelsOf } from '../staff/upkeep/levels';
import { type Media, mediaIn } from '../store/store';

declare module '../store/town' {
  interface Town {
    /** Who uploaded a file, by its path. */
    uploads: Record<string, number>;
  }
}

/** Takes photos and films, and gives them back. */

type Kind = 'photo' | 'video' | 'sound';

/** What a file is by its first bytes, whatever its name says. */
const MARKS: Record<Kind, [ending: string, type: string, start: RegExp][]> = {
  photo: [
    ['jpg', 'image/jpeg', /^\xff\xd8\xff/],
    ['png', 'image/png', /^\x89PNG/],
    ['webp', 'image/webp', /^RIFF....WEBP/s],
  ],
  video: [
    ['mov', 'video/quicktime', /^....ftypqt/s],
    ['mp4', 'video/mp4', /^....ftyp(iso|mp4|M4V|avc1|3gp|MSNV|dash)/s],
    ['webm', 'video/webm', /^.E\xdf\xa3/s],
  ],
  sound: [
    ['ogg', 'audio/ogg', /^OggS/],
    ['m4a', 'audio/mp4', /^....ftyp/s],
    ['webm', 'audio/webm', /^.E\xdf\xa3/s],
    ['mp3', 'audio/mpeg', /^(ID3|\xff[\xf2\xf3\xfa\xfb])/],
  ],
};
const TYPES = new Map(
  [...MARKS.photo, ...MARKS.sound, ...MARKS.video].map(([ending, type]) => [ending, type]),
);

const WRONG: Record<Kind, string> = {
  photo: 'Photos must be JPEG, PNG or WebP',
  video: 'Videos must be MP4, MOV or WebM',
  sound: 'This voice note cannot be read — record it again',
};

const MISSING: Record<Kind, string> = {
  photo: 'Choose a photo first',
  video: 'Choose a video first',
  sound: 'Record a voice note first',
};

const MB = 1024 * 1024;
const LONGEST = 'Videos up to 60 MB please (about a minute)';
export const SHEET_TOO_LONG = `Up to ${SHEET.rows} products in one sheet please`;
const limit = (maxSize: number, text = 'This is too big to send') =>
  bodyLimit({ maxSize, onError: () => refuse(413, text) });

const words = limit(MB);
const files = limit(12 * MB);
/** The film, its first picture, and what a form adds. */
const films = limit((LARGEST_FILM + 2) * MB, LONGEST);
/** An elder may speak for an hour, and will not say it a second time. */
const stories = limit((LARGEST_FILM + 2) * MB);

/** Forms that bring more than photos, or less. */
const FORMS: Record<string, typeof words> = {
  '/stories/oral': stories,
  '/upload/video': films,
  '/wiz/bulk/csv': limit(SHEET.bytes + MB / 2, SHEET_TOO_LONG),
};

/** How much a request may bring. */
export const sizeLimit: typeof words = (c, next) => {
  const brings = c.req.header('Content-Length') ?? c.req.header('Transfer-Encoding');
  if (!brings) return next();
  if (!isForm(c)) return words(c, next);
  return (FORMS[c.req.path.split('/api')[1] ?? ''] ?? files)(c, next);
};

export const uploadRoutes: Routes = {
  'POST upload': async (ask): Promise<Uploaded> => {
    // Guests may send one, too; from a sign-in that has ended it would be nobody's.
    if (ask.token) signedIn(ask);
    return { url: await keep(ask, 'photo', ask.body.photo) };
  },
  'POST upload/video': async (ask): Promise<UploadedVideo> => {
    signedIn(ask);
    const { video, poster } = ask.body;
    const { upload_video_on, upload_video_mb: most } = levelsOf(ask.town);
    if (!upload_video_on) refuse(403, 'Videos cannot be uploaded now');
    if (video instanceof File && video.size > most * MB)
      refuse(413, most === LARGEST_FILM ? LONGEST : `Videos up to ${most} MB please`);
    if (video instanceof File && (await isCut(video))) refuse(415, CUT);
    return {
      url: await keep(ask, 'video', video),
      poster: poster ? await keep(ask, 'photo', poster) : '',
    };
  },
  'POST upload/video/light': keepLight,
};

/** The smaller copy of a film stands beside it. */
async function keepLight(ask: Ask): Promise<void> {
  const url = ownUpload(ask, ask.body.of, 'video');
  if (!/\.(mp4|mov)$/.test(url)) refuse(400, 'This video has no lighter copy');
  const bytes = await bytesOf('video', ask.body.video);
  if (endingOf('video', bytes) !== 'mp4') refuse(415, WRONG.video);
  ask.media.write(url.replace(/^.*\/(.*)\.\w+$/, '$1_l.mp4'), await withoutPlace(bytes));
}

async function bytesOf(kind: Kind, file: unknown): Promise<Uint8Array<ArrayBuffer>> {
  if (!(file instanceof File)) refuse(400, MISSING[kind]);
  return new Uint8Array(await file.arrayBuffer());
}

/** The ending that fits what a file is. */
function endingOf(kind: Kind, bytes: Uint8Array): string {
  const start = String.fromCharCode(...bytes.subarray(0, 12));
  const wrong = kind === 'photo' && isHeic(start) ? HEIC : WRONG[kind];
  return (MARKS[kind].find(([, , mark]) => mark.test(start)) ?? refuse(415, wrong))[0];
}

/** A photo that came with a form and is not kept. */
export async function photoBytes(file: unknown): Promise<Uint8Array> {
  const bytes = await bytesOf('photo', file);
  endingOf('photo', bytes);
  return bytes;
}

/** Keeps a photo that came with a form and gives its path. */
export const keepPhoto = (ask: Ask, file: unknown): Promise<string> => keep(ask, 'photo', file);

/** Keeps a voice note and gives its path. */
export const keepSound = (ask: Ask, file: unknown): Promise<string> => keep(ask, 'sound', file);

/** A photo that is whole, and not larger than the team wants them. */
async function fitted(bytes: Bytes, { upload_photo_mb, upload_photo_px: side }: Levels): Promise<Bytes> {
  if (bytes.length > upload_photo_mb * MB) refuse(413, `Photos up to ${upload_photo_mb} MB please`);
  try {
    // Phones write small slips into their pictures; what breaks off or cannot be drawn is refused.
    const picture = sharp(bytes, { failOn: 'error', sequentialRead: true });
    const { width, height, exif, xmp, iptc } = await picture.metadata();
    const smaller = await picture
      .rotate()
      .resize(side, side, { fit: 'inside', withoutEnlargement: true })
      .toBuffer();
    // Where and when it was taken stays with whoever took it.
    const told = exif ?? xmp ?? iptc;
    return Math.max(width, height) <= side && !told ? bytes : new Uint8Array(smaller);
  } catch {
    return refuse(415, 'This photo is damaged or far too large — choose another one');
  }
}

/** A film as it may be shown: where it was made stays with whoever made it. */
async function withoutPlace(film: Bytes): Promise<Bytes> {
  const clean = (await cleaned(new Blob([film]))) ?? refuse(415, UNREADABLE);
  return new Uint8Array(await clean.arrayBuffer());
}

async function keep({ town, person, media }: Ask, kind: Kind, file: unknown): Promise<string> {
  let bytes = await bytesOf(kind, file);
  let ending = endingOf(kind, bytes);
  if (kind === 'photo') bytes = await fitted(bytes, levelsOf(town));
  if (kind === 'video') {
    bytes = await withoutPlace(bytes);
    ending = endingOf(kind, bytes);
  }
  const name = `${randomBytes(12).toString('hex')}.${ending}`;
  media.write(name, bytes);
  const url = `/uploads/${name}`;
  if (person) town.uploads[url] = person.id;
  return url;
}

/** The path of a file that the person of a request uploaded. */
export function ownUpload({ town, person }: Ask, url: unknown, kind: Kind): string {
  const own = typeof url === 'string' && person && town.uploads[url] === person.id;
  const fits = own && MARKS[kind].some(([ending]) => url.endsWith(`.${ending}`));
  return fits ? url : refuse(400, kind === 'photo' ? 'Upload this photo again' : 'Upload this video again');
}

/** The path of a photo that somebody has sent, signed in or not. */
export function sentPhoto({ media }: Ask, url: unknown): string {
  const [, name = ''] = /^\/uploads\/([\da-f]{24}\.(?:jpg|png|webp))$/.exec(String(url)) ?? [];
  return name && media.read(name) ? `/uploads/${name}` : refuse(400, 'Upload this photo again');
}

type Bytes = Uint8Array<ArrayBuffer>;

const fileIn = (folders: readonly Media[], name: string): Bytes | undefined =>
  folders.map(folder => folder.read(name)).find(Boolean);

/** Wide enough for a card on any phone, px. */
const SMALL = 480;

/** Small copies by their names, made when they are first asked for. */
const small = new Map<string, Promise<Bytes>>();

/** The file with this name; a photo "x_t.jpg" is the small copy of "x.jpg". */
async function mediaOf(folders: readonly Media[], name: string): Promise<Bytes | undefined> {
  const whole = name.replace('_t.', '.');
  if (whole === name) return fileIn(folders, name);
  const photo = small.has(name) ? undefined : fileIn(folders, whole);
  // What is no picture after all is sent as it is.
  if (photo)
    small.set(
      name,
      smaller(photo).catch(() => photo),
    );
  return small.get(name);
}

const smaller = async (photo: Bytes): Promise<Bytes> =>
  new Uint8Array(await sharp(photo).rotate().resize({ width: SMALL, withoutEnlargement: true }).toBuffer());

/** Sends a file from the first folder that has it: whole, or the part that a player asks for. */
async function sendMedia(c: Context, ...folders: Media[]): Promise<Response> {
  const name = c.req.param('file') ?? '';
  const type = TYPES.get(/^[\w-]+\.(\w+)$/.exec(name)?.[1] ?? '');
  const bytes = type && (await mediaOf(folders, name));
  if (!bytes) return c.notFound();
  const headers = { 'Content-Type': type, 'Accept-Ranges': 'bytes', 'Cache-Control': 'max-age=86400' };
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(c.req.header('Range') ?? '') ?? [];
  if (!from || Number(from) >= bytes.length) return c.body(bytes, 200, headers);
  const end = Math.min(bytes.length - 1, to ? Number(to) : bytes.length);
  const range = `bytes ${from}-${end}/${bytes.length}`;
  return c.body(bytes.slice(Number(from), end + 1), 206, { ...headers, 'Content-Range': range });
}

/** The app's own drawings, which stand for the photos of the sample listings. */
const DRAWINGS = mediaIn(fileURLToPath(new URL('../../public/img/p', import.meta.url)));

/** The file behind the path of a picture. */
export function readPicture({ media }: Pick<Ask, 'media'>, path: string): Uint8Array | undefined {
  const [, folder, name] = /^\/(uploads|img\/p)\/([\w-]+\.\w+)$/.exec(path) ?? [];
  return name ? fileIn(folder === 'uploads' ? [media, ...SAMPLE_FILES] : [DRAWINGS], name) : undefined;
}

export const mediaPages: Pages = {
  'GET /uploads/:file': (c, open) => sendMedia(c, open.store.media, ...SAMPLE_FILES),
  'GET /img/p/:file': c => sendMedia(c, DRAWINGS),
  'GET /img/demo/:file': c => sendMedia(c, ...SAMPLE_FILES),
};
