import {
  BlobSource,
  BufferTarget,
  Conversion,
  Input,
  MATROSKA,
  MP4,
  Mp4OutputFormat,
  Output,
  QTFF,
  WEBM,
  WebMOutputFormat,
} from 'mediabunny';

/**
 * A film with its pictures and its sound, and nothing of what phones write beside them, such as the place where it was made.
 * Nothing when it cannot be read. The same film always gives the same file.
 */
export async function cleaned(film: Blob): Promise<Blob | undefined> {
  const input = new Input({ source: new BlobSource(film), formats: [MP4, QTFF, WEBM, MATROSKA] });
  const target = new BufferTarget();
  try {
    const isWeb = [WEBM, MATROSKA].includes(await input.getFormat());
    const format = isWeb ? new WebMOutputFormat() : new Mp4OutputFormat({ fastStart: 'in-memory' });
    const conversion = await Conversion.init({
      input,
      output: new Output({ format, target }),
      tracks: 'primary',
      tags: { creationTime: null },
      // Taken over as they are: that is quick, and a phone need not be able to play them.
      copy: { shiftTolerance: Number.POSITIVE_INFINITY },
      showWarnings: false,
    });
    if (!conversion.utilizedTracks.some(({ type }) => type === 'video')) return undefined;
    await conversion.execute();
    return new Blob([target.buffer!], { type: isWeb ? 'video/webm' : 'video/mp4' });
  } catch {
    return undefined;
  } finally {
    input.dispose();
  }
}
