/*
 * Plays one long journey through the sheet for sharing a moment: a signed-in guest writes, gives a
 * place, picks four photos and a clip, and gets through broken uploads, reloads and a lost answer.
 * The helpers hold script as text that runs inside the app's page, so the files are made there.
 * Words, place and files are given only once; whatever the post shows at the end has therefore
 * survived each reload between.
 */
import { expect, test } from 'vitest';
import { type App, ask, openApp, signIn } from './journey';

/** Gives files to the picker of photos or of videos, as the phone does, and at once does something else. */
const pick = (app: App, kind: 'image' | 'video', files: string, next = ''): Promise<unknown> =>
  app.run(`(async () => {
    const picked = new DataTransfer();
    for (const [blob, name] of await (${files})()) picked.items.add(new File([blob], name, { type: blob.type }));
    const field = document.querySelector('#k30w [accept="${kind}/*"]');
    field.files = picked.files;
    field.dispatchEvent(new Event('change', { bubbles: true }));
    ${next}
  })()`);

/**
 * Source text, not a function of the test: pick puts it into its own script, calls it there and
 * takes each pair apart as blob and name. Promise.all keeps the order of the colours.
 */
const PHOTOS = `() => Promise.all(['red', 'green', 'blue', 'gold'].map(async colour => {
  const canvas = new OffscreenCanvas(800, 600);
  const context = canvas.getContext('2d');
  context.fillStyle = colour;
  context.fillRect(0, 0, 800, 600);
  return [await canvas.convertToBlob({ type: 'image/jpeg' }), colour + '.jpg'];
}))`;

const reopen = async (app: App): Promise<void> => {
  await app.tap('Community');
  await app.tap('Share a moment');
  await app.see('Share with Zandrel');
};

interface Posts {
  posts: { body: string; area: string; media: { kind: string }[] }[];
}

test('four photos and a clip on a line that breaks, closes and reloads become one post', async () => {
  const app = await openApp();
  await signIn(app, 'guest@zandrel.example');
  await reopen(app);
  await app.fill('Your words', 'From the roof of the fort');
  // Setting a value by script fires no event, so the input event is sent by hand.
  await app.run(`(() => {
    const where = document.querySelector('#k30car');
    where.value = 'Shela';
    where.dispatchEvent(new Event('input', { bubbles: true }));
  })()`);
  // Has to be in force before the files are picked, so that uploads are still under way when the
  // page goes.
  await ask(app, 'test/fault', { path: 'upload', delay: 700, times: 99 });
  await pick(app, 'image', PHOTOS);
  const { posts } = await ask<{ posts: { media: { kind: string; url: string }[] }[] }>(app, 'api/community');
  // The clip is borrowed from a post that is already there; without a post that has a video, the
  // test stops here.
  const film = posts.flatMap(({ media }) => media).find(({ kind }) => kind === 'video')!.url;
  const clip = `async () => [[await (await fetch('${app.server}${film}')).blob(), 'film.webm']]`;
  // The step is over before its page goes.
  await pick(app, 'video', clip, 'setTimeout(() => location.reload())');
  await reopen(app);
  await app.offline(true);
  await app.see('Upload interrupted');

  await app.run('history.back()');
  await app.offline(false);
  await app.reload();
  await reopen(app);
  await app.see('Uploading…');
  // First the word has to appear and then to go. Looking only for its absence could succeed before
  // the upload had begun again.
  await app.notSee('Uploading…');
  // The first tap on Post gets no answer, so the guest can't know whether it arrived. The second,
  // after a reload, must not make a second post.
  await ask(app, 'test/fault', { path: 'community', method: 'POST', drop: 'after' });
  await app.tap('Post');
  await app.see('No answer came');
  await app.reload();
  await reopen(app);
  await app.tap('Post');
  await app.see('Posted');

  const mine = (await ask<Posts>(app, 'api/community')).posts.filter(({ body }) =>
    /^From the roof/.test(body),
  );
  // A list matches only one of the same length, so a doubled post fails here too.
  expect(mine).toMatchObject([{ area: 'Shela' }]);
  expect(mine[0]!.media.map(({ kind }) => kind)).toEqual(['photo', 'photo', 'photo', 'photo', 'video']);
  await app.close();
});
