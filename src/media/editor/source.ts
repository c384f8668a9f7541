/*
 * Opens a source as an image or video element with a known size, and lets it go again. medLoad
 * fetches an address or takes the blob, makes an object address for it and waits in photoAt or
 * filmAt until it can be drawn. That address belongs to the element from then on, and unload has
 * to give it back.
 */
import { img } from '../../server/requests/api';
import { RequestFailure } from '../../server/requests/failure';
import type { Word } from '../../words';
import { CUT, HEIC, isCut, isHeic } from '../unreadable';
import type { Loaded } from './state';

/** Opens a photo or a film, chosen on the phone or already sent. */
export async function medLoad(source: Blob | string): Promise<Loaded> {
  const file = typeof source === 'string' ? await fetched(img(source)) : source;
  // The blob's own type decides; one with an empty type is tried as a photo.
  const film = file.type.startsWith('video');
  const src = URL.createObjectURL(file);
  try {
    const loaded = film ? await filmAt(src) : await photoAt(src);
    // Thrown into the catch below, so a source without width or height ends like one that cannot
    // be read.
    if (!loaded.w || !loaded.h) throw new Error('no size');
    return { ...loaded, kind: film ? 'video' : 'image', file };
  } catch {
    // On success the address must live on, as the element still reads from it; only a failure
    // gives it back here.
    URL.revokeObjectURL(src);
    throw new RequestFailure('refused', film ? await whyNoFilm(file) : await whyNoPhoto(file));
  }
}

const whyNoFilm = async (file: Blob): Promise<Word> =>
  (await isCut(file)) ? CUT : 'That video could not be opened — try an MP4 from your camera';

/**
 * Twelve bytes, read as characters, are what isHeic gets, so a large photo is not read whole just
 * to word the failure.
 */
const whyNoPhoto = async (file: Blob): Promise<Word> =>
  isHeic(String.fromCharCode(...new Uint8Array(await file.slice(0, 12).arrayBuffer())))
    ? HEIC
    : 'That picture could not be opened';

const fetched = async (address: string): Promise<Blob> => {
  const answer = await fetch(address, { credentials: 'omit' }).catch(() => {
    throw new RequestFailure('no network', 'No signal — try again on Wi-Fi');
  });
  return answer.blob();
};

async function photoAt(src: string): Promise<Pick<Loaded, 'el' | 'w' | 'h'>> {
  const el = new Image();
  el.src = src;
  // Waits until the picture can be drawn and fails for a broken one; before that the natural size
  // may still be 0.
  await el.decode();
  return { el, w: el.naturalWidth, h: el.naturalHeight };
}

async function filmAt(src: string): Promise<Pick<Loaded, 'el' | 'w' | 'h'>> {
  const el = document.createElement('video');
  // Browsers let a film start by itself only when it is muted, and playsInline keeps phones from
  // showing it full screen.
  Object.assign(el, { muted: true, playsInline: true, preload: 'auto', src });
  await new Promise((done, fail) => {
    // Waits for the first picture, not just the size, so that the canvas has something to draw.
    el.onloadeddata = done;
    el.onerror = fail;
    el.load();
  });
  return { el, w: el.videoWidth, h: el.videoHeight };
}

/** Its length in seconds; 0 for a film that doesn't tell. */
export const lengthOf = ({ el }: Loaded): number =>
  el instanceof HTMLVideoElement && Number.isFinite(el.duration) ? el.duration : 0;

/** Gives back what a phone has little of. */
export function unload({ el }: Loaded): void {
  // Must come before src is removed, since the address is read from it.
  URL.revokeObjectURL(el.src);
  el.removeAttribute('src');
  // Loading without a source makes the video drop its data and decoder.
  if (el instanceof HTMLVideoElement) el.load();
}
