import { jpegOf } from '../media/upload';

const LONG_SIDE = 2400;

/** A photo at a size from which others draw or print: larger than what phones send otherwise. */
export async function largePhoto(file: File): Promise<Blob> {
  try {
    const picture = await createImageBitmap(file, { imageOrientation: 'from-image' });
    const jpeg = await jpegOf(picture, picture, LONG_SIDE, 0.88);
    picture.close();
    return jpeg ?? file;
  } catch {
    return file;
  }
}
