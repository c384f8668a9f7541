const asText = (blob: Blob): Promise<string> =>
  new Promise(done => {
    const reader = new FileReader();
    reader.onload = () => done(String(reader.result).split(',')[1]!);
    reader.readAsDataURL(blob);
  });

/** A sound as the text of its file. It is played while it is recorded, so it takes as long as it lasts. */
export async function recorded(buffer: AudioBuffer, audioBitsPerSecond = 32_000): Promise<string> {
  const context = new AudioContext();
  const source = new AudioBufferSourceNode(context, { buffer });
  const out = context.createMediaStreamDestination();
  source.connect(out);
  const recorder = new MediaRecorder(out.stream, {
    mimeType: 'audio/webm;codecs=opus',
    audioBitsPerSecond,
  });
  const pieces: Blob[] = [];
  recorder.ondataavailable = ({ data }) => pieces.push(data);
  const ended = new Promise(done => {
    recorder.onstop = done;
  });
  recorder.start();
  source.onended = () => recorder.stop();
  source.start();
  await ended;
  return asText(new Blob(pieces));
}
