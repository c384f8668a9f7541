/*
 * Fills in and sends the papers panel as an owner would, then checks both what the panel shows and
 * what the API answers. The first test takes a clinic from not vetted to vetted and back; the
 * second removes a form while its paper is on the way and looks for the error in the toast. Each
 * has a town of its own and signs in before the panel opens.
 */
import { expect, test, vi } from 'vitest';
import { PHOTO } from '../../../local-server/testing/photo';
import { openWith, press } from '../../../test/frame';
import { freshTown } from '../../../test/town';
import { installPlaces } from '../../places/install';
import { installServer } from '../../server/install';
import { svInit } from '../../server/link/start';
import { SV } from '../../server/state';
import { call, run } from '../../shell/operations-table';
import { installWizard } from '../../wizard/install';
import { installBusiness } from '../install';
import type { ProviderPapers } from './types';

openWith(installServer, installPlaces, installWizard, installBusiness);

const box = (kind: string) => document.querySelector<HTMLElement>(`#pp-${kind}`)!;
/**
 * The box is looked up anew at each try, because `show` may put another element in its place when
 * an answer comes.
 */
const reads = (kind: string, text: string) =>
  vi.waitFor(() => expect(box(kind).innerText).toContain(text), 10_000);

function choose(kind: string): void {
  const files = new DataTransfer();
  files.items.add(new File([PHOTO], `${kind}.png`, { type: 'image/png' }));
  const picker = box(kind).querySelector<HTMLInputElement>('[type="file"]')!;
  // A file input takes only a FileList, which a DataTransfer can build. Setting it from a script
  // fires no event, so `change` is sent by hand.
  picker.files = files.files;
  picker.dispatchEvent(new Event('change', { bubbles: true }));
}
const type = (kind: string, name: string, value: string): void => {
  box(kind).querySelector<HTMLInputElement>(`[name="${name}"]`)!.value = value;
};
const send = (kind: string): void => box(kind).querySelector<HTMLElement>('.btn.wide')!.click();

test('a clinic becomes “Vetted” and its page says so, until a licence runs out', async () => {
  const town = freshTown();
  const agent = await town.as('agent@zandrel.example');
  SV.token = agent.token;
  await svInit();
  const clinic = 'afya-bora-clinic';
  const page = () => agent.ask('GET', `biz/${clinic}`);
  expect(await page()).toMatchObject({ vetted: false });

  await run(call('qzwPapers', clinic));
  await reads('owner_id', 'Not sent');
  // What is typed for the other papers stays when one is sent.
  for (const kind of ['permit', 'licence_laboratory']) {
    type(kind, 'number', `No-${kind}`);
    choose(kind);
  }
  send('permit');
  await vi.waitFor(() =>
    expect(document.querySelector('#qzwSt')!.textContent).toBe('Choose the date it expires'),
  );
  type('owner_id', 'number', '31245678');
  choose('owner_id');
  // The ID goes first, so its answer redraws the panel while the other two forms are filled but
  // unsent. Were their boxes replaced, number and photo would be gone before their turn.
  for (const kind of ['owner_id', 'permit', 'licence_laboratory']) {
    if (kind !== 'owner_id') type(kind, 'expires', '2099-06-30');
    send(kind);
    await reads(kind, 'Being checked');
  }
  box('verify').querySelector<HTMLElement>('[value="woman"]')!.click();
  await press('Ask for this check');
  await reads('verify', 'waiting for the team');
  await town.wait(20_000);

  const papers = (await agent.ask('GET', `provider/papers?as=${clinic}`)) as ProviderPapers;
  expect(papers).toMatchObject({ vetted: true, missing: [] });
  const sent = Object.fromEntries(papers.kinds.map(({ k, doc }) => [k, doc?.number]));
  // The ID number 31245678 comes back as its last four digits, 5678; the licence number comes back
  // whole.
  expect(sent).toMatchObject({ owner_id: '5678', licence_laboratory: 'No-licence_laboratory' });
  expect(await page()).toMatchObject({ vetted: true });
  expect(JSON.stringify(papers)).not.toMatch(/"(file|key)"/);

  // 400 days of 86,400,000 ms each. Nothing is sent in between, so the mark must go by time alone.
  await town.wait(400 * 86_400_000);
  expect(await page()).toMatchObject({ vetted: false });
});

test('whoever goes on while a paper is sent hears that it has not arrived', async () => {
  const town = freshTown();
  SV.token = (await town.as('agent@zandrel.example')).token;
  await svInit();
  await run(call('qzwPapers', 'afya-bora-clinic'));
  await reads('owner_id', 'Not sent');
  choose('owner_id');
  await town.fail({ path: 'provider/papers/docs', status: 415, error: 'Papers must be a photo or a PDF' });
  send('owner_id');
  // The form leaves the page before the answer is there, so the error has to be told outside the
  // panel.
  box('owner_id').remove();
  await vi.waitFor(
    () =>
      expect(document.querySelector('#toast')!.textContent).toBe(
        'A paper was not sent: Papers must be a photo or a PDF',
      ),
    10_000,
  );
});
