/** Films and photos that nobody could open: both sides look before they take them. */

export const CUT = 'This video breaks off half-way — choose it again, or another one';
export const UNREADABLE = 'This video cannot be read, so it stays on your phone — choose another one';
export const HEIC =
  'Not every phone can open this photo (HEIC) — choose a screenshot of it, or set your camera to JPEG';

/** The parts of a phone's film that hold its pictures; each says how long it is. */
const PARTS = ['moov', 'mdat', 'moof'];

/** Whether a film broke off half-way, in a download or while it was copied. What is no MP4 or MOV does not tell. */
export async function isCut(film: Blob): Promise<boolean> {
  for (let at = 0; at < film.size; ) {
    const head = new DataView(await film.slice(at, at + 16).arrayBuffer());
    if (head.byteLength < 8) return false;
    const name = String.fromCharCode(...new Uint8Array(head.buffer, 4, 4));
    const short = head.getUint32(0);
    // A long one has its length behind its name.
    const length = short === 1 && head.byteLength === 16 ? Number(head.getBigUint64(8)) : short;
    if (length < 8) return false;
    at += length;
    if (at > film.size) return PARTS.includes(name);
  }
  return false;
}

/** How a photo begins that some phones save, and most others cannot open. */
export const isHeic = (start: string): boolean => /^....ftyp(hei|hev|mif1|msf1)/s.test(start);
