/*
 * Draws the page on which the team writes pop-ups for phones, previews them, sends them and stops
 * waiting ones. k29Send loads everything and keeps the ideas and audience sizes in K29N, where
 * k29Fill and k29Go look them up later. The form itself holds the text being written, and the
 * preview and the sending both read it from there. After sending or stopping, k29Send runs again,
 * so the list at the bottom is the server's and is not patched here.
 */
import './ideas.css';
import { api, img } from '../../server/requests/api';
import { oneTap } from '../../server/requests/one-tap';
import { sendForm, sendOnce, tell } from '../../server/requests/send-form';
import { fieldTime } from '../../shell/calendar/dates';
import { now } from '../../shell/clock';
import { ki } from '../../shell/icons/icons';
import { X_LOGO } from '../../shell/icons/pictures';
import { type Html, html, label } from '../../shell/markup';
import { k22Calm } from '../../shell/motion';
import { call, on, run, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { choice, field, fieldError, input, typed } from '../../shell/parts/form';
import { empty } from '../../shell/parts/parts';
import { xTold } from '../../shell/parts/rows';
import { greyLines } from '../../shell/parts/skeleton';
import { sure } from '../../shell/parts/sure';
import { putIn } from '../../shell/sheets/unsent';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import { v30View } from '../../shell/views/view-head';
import type { Word } from '../../words';
import type { IdeaStart, Ideas, SentIdea } from './types';

/** The team writes ideas for the phones of people who said yes. */

const K29N = {
  /** What is on, to start from. */
  L: [] as IdeaStart[],
  /** How many phones each audience has. */
  reach: { all: 0, guests: 0 } as Ideas['reach'],
};

const EXAMPLE: string = '/app/?item=12';

export async function k29Send(): Promise<void> {
  const body = v30View('k29send', 'Zandrel ideas');
  draw(body, greyLines());
  try {
    const answer = await api<Ideas>('GET', 'team/ideas');
    // Filled before the page is drawn: the idea buttons carry only a position in L, and the
    // question before sending takes its number from reach.
    Object.assign(K29N, { L: answer.ideas, reach: answer.reach });
    draw(body, page(answer));
    k29Prev();
  } catch (error) {
    draw(body, empty(html`Could not load`, html`<button class="btn" ${tap('k29Send')}>Try again</button>`));
    tell(error);
  }
}

const page = ({ ideas, reach, push_on, sent }: Ideas): Html =>
  html`<div class="id-c"><p>Phone pop-ups to people who said yes to Zandrel ideas: ${reach.all}, of whom ${reach.guests} have booked before. At most one every three days each, sent between 8 am and 9 pm. No discounts, countdowns or “hurry”.</p>${
    !push_on &&
    html`<p><b>Phone pop-ups are not switched on yet:</b> the key of the push service goes in Admin → Settings. Until then each idea waits in people’s bell in the app.</p>`
  }<h3>Ideas from what is on</h3>${
    ideas.length
      ? html`<div class="hscroll id-l">${ideas.map(start)}</div>`
      : html`<p class="mut">Nothing on in the next days yet. Write one below.</p>`
  }<h3>The pop-up</h3>${form(reach)}<h3>Sent and waiting</h3>${
    sent.length ? html`<div class="x-card">${sent.map(sentRow)}</div>` : html`<p class="mut">None yet.</p>`
  }</div>`;

/**
 * A kind that is not listed here still gets a heading, through serverText.
 */
const KINDS: Record<string, Word> = { sail: 'Sail|kind', event: 'Event', new: 'New|listing' };

/**
 * `at` is the index handed over by map and is all that k29Fill receives, so L must keep the order
 * in which the buttons were drawn.
 */
const start = ({ kind, title, body }: IdeaStart, at: number): Html =>
  html`<button ${tap('k29Fill', at)}><small>${KINDS[kind] ? label(KINDS[kind]) : serverText(kind)}</small><b>${title}</b><span>${body}</span></button>`;

/**
 * The hidden image field has no control of its own; k29Fill writes it, and preview and sending
 * read it like the others. The limits of 80 and 240 characters are repeated in k29Fill and have to
 * change together.
 */
const form = (reach: Ideas['reach']): Html =>
  html`<form id="k29f" novalidate ${on('submit', 'k29Go', self)} ${on('input', 'k29Prev')}>${field(
    'text',
    'title',
    'Title',
    {
      enter: 'next',
      more: html`maxlength="80" dir="auto"`,
    },
  )}<label class="field">Text<textarea name="body" rows="3" maxlength="240" dir="auto"></textarea></label>${field(
    'text',
    'link',
    'Opens',
    { placeholder: html`${EXAMPLE}`, more: html`maxlength="200" autocapitalize="none" spellcheck="false"` },
  )}<input type="hidden" name="image"><h4>How it shows on a phone</h4><div id="k29pv"></div>${choice(
    'audience',
    'Who|sees',
    [
      ['all', html`Everyone who said yes (${reach.all})`],
      ['guests', html`Only those who have booked (${reach.guests})`],
    ],
  )}<label class="field">When (Zandrel time)<input type="datetime-local" name="send_at" min="${fieldTime(now())}"></label><button class="btn gold wide">Send</button><p class="mut">Empty “When” sends it now (or at 8 am if it is night in Zandrel).</p></form>`;

const STATUS: Record<SentIdea['status'], Word> = {
  scheduled: 'Waiting|idea',
  sent: 'Sent',
  stopped: 'Stopped',
};

/**
 * The first 16 characters of send_at are the date and the time to the minute; the seconds are cut
 * off. Stop is offered only while the idea is still waiting.
 */
const sentRow = ({ id, title, status, send_at, sent, audience }: SentIdea): Html =>
  xTold(
    ki('bulb'),
    title,
    html`${label(STATUS[status])} · ${send_at.slice(0, 16)} · ${status === 'sent' && html`${html`${sent} sent`} · `}${
      audience === 'all' ? html`everyone` : html`have booked`
    }`,
    status === 'scheduled' && html`<button class="btn" ${tap('k29Stop', id, self)}>Stop</button>`,
  );

const formOf = (): HTMLFormElement | null => $<HTMLFormElement>('k29f');

/** Fills the form with an idea. */
export function k29Fill(at: number): void {
  const idea = K29N.L[at];
  const form = formOf();
  if (!idea || !form) return;
  // An idea without a picture must give an empty string here, or the picture of one picked earlier
  // would stay in the hidden field.
  const { title, body, link, image = '' } = idea;
  // maxlength holds back typing but not values set by code, so the cut is made here: a title of 95
  // characters keeps its first 80.
  const words = { title: title.slice(0, 80), body: body.slice(0, 240), link, image };
  for (const [name, text] of Object.entries(words)) putIn(input(form, name), text);
  $('k29pv')?.scrollIntoView({ behavior: k22Calm() ? 'instant' : 'smooth', block: 'center' });
}

/** Shows the pop-up as a phone does. */
export function k29Prev(): void {
  const form = formOf();
  if (!form) return;
  const image = typed(form, 'image');
  draw(
    $('k29pv'),
    html`<small><img src="${X_LOGO}" alt="">Marhalo Zandrel · now</small><b>${typed(form, 'title') || label('Title')}</b><span>${
      typed(form, 'body') || html`What it says`
    }</span>${image && html`<img class="id-p" src="${img(image)}" alt="" data-lost="remove">`}`,
  );
}

export async function k29Go(form: HTMLFormElement): Promise<void> {
  const words = ['title', 'body', 'link', 'image', 'audience'].map(name => [name, typed(form, name)]);
  const idea = Object.fromEntries(words) as Record<string, string>;
  // Looks at the title first, so with both empty the message stands at the title. An empty link is
  // let through.
  const missing = ['title', 'body'].find(name => !idea[name]);
  if (missing) return fieldError(form, missing, html`A title and a text, please`);
  const at = typed(form, 'send_at');
  // The size of the chosen audience as it was when the page loaded. The number in the message
  // afterwards is the server's own.
  const phones = K29N.reach[idea.audience as keyof Ideas['reach']];
  // The first press only turns the button into the question; pressing that runs k29Go again and
  // gets past this line. It comes after the check for missing words, so nobody is asked about an
  // unfinished idea.
  if (!sure(form.querySelector('button')!, html`Send it to ${phones} [phone|phones]?`)) return;
  await sendForm(
    form,
    status => (status === 409 ? 'send_at' : 'link'),
    async () => {
      // The field gives date and time joined by a T without seconds, so a time ending in T18:30
      // leaves as 18:30:00 after a space. An empty field stays empty, which means now.
      const sent = await oneTap<{ reach: number }>('team/ideas', {
        ...idea,
        send_at: at && `${at.replace('T', ' ')}:00`,
      });
      // Without an answer there is no number to report, and the page is not loaded again, so the
      // words stay in the form.
      if (!sent) return;
      toast(html`Scheduled for ${sent.reach} [person|people]`);
      await k29Send();
    },
  );
}

/**
 * The page is loaded again only once the stop has gone through; a failure leaves the row and its
 * button in place.
 */
export const k29Stop = (id: number, button: HTMLButtonElement): Promise<boolean> =>
  sendOnce(button, async () => {
    await api('POST', `team/ideas/${id}/stop`, {});
    await run(call('k29Send'));
  });
