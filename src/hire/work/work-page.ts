/*
 * Draws the public page of somebody who can be hired and starts a request for them. v328WorkPage
 * loads the person and page joins the parts, each of which reads its own fields; trades, crew and
 * reviews without entries give false, so no bare heading is left. A tap on a crew mate opens that
 * person's page the same way, and the button at the end leads through askWorker to the request
 * form.
 */
import './work-page.css';
import { starText } from '../../places/card/stars';
import { openers } from '../../places/lightbox/photo-row';
import { api, img } from '../../server/requests/api';
import { openPage } from '../../server/requests/open-page';
import { tell } from '../../server/requests/send-form';
import { trBtn } from '../../server/translate-button';
import { nice, weekday } from '../../shell/calendar/dates';
import { dotted, type Html, html, label, type Part } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { fact, facts, sheetHead, tag, tags } from '../../shell/parts/parts';
import { stillOpen } from '../../shell/sheets/sheets';
import { QZVid, smallPhoto } from '../../shell/storage/light-copies';
import { money0 } from '../../shell/text/money';
import { mixedText, serverText, wholeList } from '../../shell/text/words';
import type { Word } from '../../words';
import { lcServices } from '../services';
import type { HireWorker } from '../types';
import type { Skills, WorkPage } from './types';

/** The public page of somebody who works in the town. */

export const v328WorkPage = (id: number): Promise<void> => openPage(`work/${id}`, page);

/**
 * The position of each role is passed to trade, which uses it to find the name at the same place
 * in role_labels.
 */
const page = (person: WorkPage): Html =>
  html`${head(person)}${
    person.bio && html`<div data-tr><p class="x-text tr-src">${person.bio}</p>${trBtn()}</div>`
  }${known(person)}${person.roles.map((role, at) => trade(person, role, at))}${pictures(person)}${crew(person)}${reviews(
    person,
  )}<p class="mut x-text">Requests go through Marhalo Zandrel — the team confirms the details with both of you, then shares numbers. Papers are checked by the Marhalo Zandrel team.</p>${ask(person)}`;

/**
 * Trimmed first, since a leading space would make the first piece empty. Splitting gives at least
 * one piece even for an empty name.
 */
const firstName = ({ name }: WorkPage): string => name.trim().split(/\s+/)[0]!;

// ---- who it is ----

/** Their photo, or the first letter of the name. */
export const face = ({ name, photo }: Pick<WorkPage, 'name' | 'photo'>): Html =>
  html`<i class="wk-face" aria-hidden="true">${name.trim()[0]}${photo && html`<img src="${img(photo)}" alt="" data-lost="remove">`}</i>`;

/**
 * Badges and trainings are compared as the server wrote them, before any translation, so only an
 * identical title is dropped.
 */
const head = ({
  name,
  photo,
  role_labels,
  headline,
  available_now,
  badges,
  trainings,
  stars,
}: WorkPage): Html =>
  html`${sheetHead(html`${name}`, {
    sub: role_labels.map(serverText).join(' · '),
    picture: face({ name, photo }),
  })}${headline && html`<p>${headline}</p>`}${tags(
    available_now && tag(html`● Free now`, 'good'),
    badges.map(({ l }) => tag(html`✓ ${serverText(l)}`)),
    // What has a badge is not told once more as a training.
    trainings
      .filter(({ title }) => !badges.some(({ l }) => l === title))
      .map(({ title }) => tag(html`🎓 ${mixedText(title)}`)),
  )}${
    stars &&
    html`<p><b>${starText(stars.avg)}</b> <span class="mut">· ${html`${stars.n} [review|reviews]`}</span></p>`
  }`;

// ---- what is known ----

const LIVE: Record<'in' | 'out' | 'either', Word> = { in: 'Live-in', out: 'Live-out', either: 'Either|work' };

/**
 * A rate that is missing or 0 leaves a falsy entry in its place, which known has to filter out.
 */
const rateTexts = ({ hour, day, month, job }: WorkPage['rates']): Part[] => [
  hour && html`${money0(hour)} an hour`,
  day && html`${money0(day)} a day`,
  month && html`${money0(month)} a month`,
  job && html`${money0(job)} a job, from`,
];

const list = (all: string[], none: string): string => all.join(', ') || none;

function known({ years, langs, areas, rates, avail }: WorkPage): Html {
  // Without the filter the length would be 4 for everybody, and a "Rates" row would appear with no
  // price in it. A note on the rates is shown only beside a price.
  const prices = rateTexts(rates).filter(Boolean);
  const { days = [], from, to, live, overnight, short, long } = avail;
  const jobs = [
    overnight && html`Overnight work`,
    short && html`Short jobs (a few hours or days)`,
    long && html`Long-term work (months)`,
  ].filter(Boolean);
  // Experience, languages and places are filled in even when unknown; the other rows drop out.
  // Zero years are shown as 0, not as "—". Hours need days to stand beside: from 08:00 to 17:00
  // gives "08:00–17:00", and without an end "from 08:00".
  return facts(
    fact('Experience', years == null ? '—' : html`${years} [year|years]`),
    fact('Languages', wholeList(langs.join(', ')) || '—'),
    fact('Works in', list(areas, 'Zandrel')),
    prices.length > 0 &&
      fact(
        'Rates',
        html`${dotted(...prices)}${rates.note && html`<small class="mut wk-n">${rates.note}</small>`}`,
      ),
    days.length > 0 &&
      fact('Days', dotted(days.map(weekday).join(' '), from && (to ? `${from}–${to}` : html`from ${from}`))),
    live && fact('Live-in / out', label(LIVE[live])),
    jobs.length > 0 && fact('Jobs', dotted(...jobs)),
  );
}

/**
 * The number 0 is an answer and stays; an empty text, false, null and an empty list are not.
 */
const isGiven = (answer: Skills[string]): boolean =>
  answer !== '' && answer !== false && answer != null && !(Array.isArray(answer) && !answer.length);

const skill = ([key, answer]: [string, Skills[string]]): Html => {
  // A plain yes says nothing by itself, so the key is shown: "own_tools" becomes "own tools".
  // Other answers are shown without their key.
  if (answer === true) return html`<li>✓ ${serverText(key.replaceAll('_', ' '))}</li>`;
  return html`<li>${Array.isArray(answer) ? answer.map(mixedText).join(', ') : mixedText(String(answer))}</li>`;
};

/** What somebody answered about one of their trades. */
function trade({ skills, role_labels }: WorkPage, role: string, at: number): Html | false {
  // A role may have no answers at all, hence the empty object.
  const answers = Object.entries(skills[role] ?? {}).filter(([, answer]) => isGiven(answer));
  return (
    answers.length > 0 &&
    html`<h3>${serverText(role_labels[at] ?? role)}</h3><ul class="wk-s">${answers.map(skill)}</ul>`
  );
}

// ---- what can be seen ----

const pictures = ({ photos, video }: WorkPage): Html =>
  html`${
    photos.length > 0 &&
    html`<div class="wk-ph">${openers(photos.map(u => ({ u }))).map(
      (opener, i) =>
        html`<figure><img src="${smallPhoto(img(photos[i]))}" alt="" loading="lazy" data-lost="parent">${opener}</figure>`,
    )}</div>`
  }${video && html`<video class="wk-v" src="${QZVid(img(video))}" controls playsinline preload="metadata"></video>`}`;

/**
 * Only a mate who is live can be opened; the others look the same inside but are not a button.
 */
function mate({ id, name, photo, live }: WorkPage['crew'][number]): Html {
  const inside = html`${face({ name, photo })}${name}`;
  return live ? html`<button ${tap('v328WorkPage', id)}>${inside}</button>` : html`<span>${inside}</span>`;
}

const crew = ({ crew: mates }: WorkPage): Html | false =>
  mates.length > 0 && html`<h3>Sails with</h3><div class="wk-crew">${mates.map(mate)}</div>`;

/**
 * The row of stars is read out as one label instead of sign by sign. Only the first ten characters
 * of the date are used, so a time after the day does no harm.
 */
const reviews = ({ reviews: all }: WorkPage): Html | false =>
  all.length > 0 &&
  html`<h3>What clients say</h3><ul class="wk-said">${all.map(
    ({ stars, by, at, text }) =>
      html`<li><b class="wk-st" role="img" aria-label="${stars} [star|stars]">${'★'.repeat(
        stars,
      )}</b> <span class="mut">${dotted(by, nice(at.slice(0, 10)))}</span>${text && html`<p>${text}</p>`}</li>`,
  )}</ul>`;

// ---- asking for them ----

const ask = (person: WorkPage): Html | false =>
  person.worker_id != null &&
  html`<button class="btn gold wide" ${tap('askWorker', person.roles[0] ?? '', person.worker_id, self)}>Ask for ${firstName(
    person,
  )}</button>`;

/** Boat crews are asked for as captains. */
const SERVICE_OF: Record<string, string> = { crew: 'captain' };

/** Opens the request for somebody: for their first trade, or for what the office knows them by. */
export async function askWorker(role: string, worker: number, button: Element): Promise<void> {
  // "crew" becomes "captain"; a role that is not in SERVICE_OF is looked for under its own key.
  const wanted = SERVICE_OF[role] ?? role;
  try {
    const { services } = await lcServices();
    const isService = services.some(({ id }) => id === wanted);
    // A trade that is no service of its own, or a person without roles, costs a second request:
    // the service is then the one under which the office has this worker.
    const service = isService ? wanted : (await api<HireWorker>('GET', `hire/workers/${worker}`)).service;
    // The page may have been closed during the requests, and then no form should open. The await
    // keeps a failure of the form inside the try, so that it is told as well.
    if (stillOpen(button)) await run(call('hireForm', service, worker));
  } catch (error) {
    tell(error);
  }
}
