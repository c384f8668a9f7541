/*
 * Records a short film with a tone in the browser, sends it through the editor's trimming and
 * prints what the result contains. The printed line carries the findings: type, size, lengths,
 * codecs and whether the recording module was loaded.
 */
import { ALL_FORMATS, BlobSource, Input } from 'mediabunny';
import { expect, test } from 'vitest';
import { press, readPage } from '../../../test/frame';
import { installShell, startShell } from '../../shell/install';
import { installServer } from '../install';
import { mediaEdit } from './editor';
readPage(); installShell(); installServer(); startShell();
test('sound', async () => {
  const canvas = document.createElement('canvas'); [canvas.width, canvas.height] = [320, 180];
  const g = canvas.getContext('2d')!; const stream = canvas.captureStream(20);
  // The oscillator feeds a stream instead of the speakers, and its track gives the film sound.
  const ac = new AudioContext(); const o = ac.createOscillator(); const d = ac.createMediaStreamDestination(); o.connect(d); o.start(); stream.addTrack(d.stream.getAudioTracks()[0]!);
  console.log('ac', ac.state);
  const r = new MediaRecorder(stream, { mimeType: 'video/webm' }); const parts: Blob[] = []; r.ondataavailable = e => parts.push(e.data); r.start();
  // Seventy pictures 50 ms apart make at least 3.5 s; the changing colour gives the stream
  // something new each time.
  for (let n = 0; n < 70; n++) { g.fillStyle = n % 2 ? '#f80' : '#08f'; g.fillRect(0, 0, 320, 180); await new Promise(x => setTimeout(x, 50)); }
  // The handler is set before `stop`, and the last data arrives before it is called.
  const end = new Promise(x => { r.onstop = x; }); r.stop(); await end;
  const made = mediaEdit(new File(parts, 'a.webm', { type: 'video/webm' }));
  await press('Trim');
  // Leaves the panel 300 ms to draw its check box.
  (await new Promise<HTMLInputElement>(x => setTimeout(() => x(document.querySelector<HTMLInputElement>('#medP .check input')!), 300))).click();
  await press('Make clip');
  const out = (await made)!;
  const input = new Input({ source: new BlobSource(out.blob), formats: ALL_FORMATS });
  console.log('OUT', out.blob.type, out.blob.size, out.secs, await input.computeDuration(), (await input.getPrimaryAudioTrack())?.codec, (await input.getPrimaryVideoTrack())?.codec, performance.getEntriesByType('resource').some(e => /reel\/reel/.test(e.name)));
  expect(1).toBe(1);
}, 90000);
