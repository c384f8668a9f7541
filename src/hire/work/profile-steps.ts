/*
 * Draws the seven steps of the work profile as markup from one OwnWork: `p` is the worker's
 * profile and `cat` lists the roles, languages, areas and papers to choose from. Nothing is kept
 * here between two drawings. Controls carry the name of an operation and mostly a Place, which
 * says where in the profile the answer goes; its parts joined by `-` name the field. Refused
 * answers come back under such names, and lacksOf turns them into links to the right step. STEPS
 * holds the steps in order, and their positions are the step numbers used throughout.
 */
import { LETTERS, MOST_ROLES, PROFILE_PHOTOS } from '../../places/limits';
import { callRoom } from '../../server/link/call-room';
import { nextCall } from '../../server/papers/call-hours';
import { paperForm, paperState } from '../../server/papers/paper-form';
import { img } from '../../server/requests/api';
import { inTownTime } from '../../shell/calendar/clock-time';
import { dayIn, moment, weekday } from '../../shell/calendar/dates';
import { byWhen } from '../../shell/calendar/deadline';
import { type Html, html, label } from '../../shell/markup';
import { on, self, tap, value } from '../../shell/operations-table';
import { filePicker } from '../../shell/parts/file-picker';
import { choice, field, WHOLE } from '../../shell/parts/form';
import { dropTile, photoNo } from '../../shell/parts/media-tiles';
import { smallPhoto } from '../../shell/storage/light-copies';
import { asDialled } from '../../shell/text/phone';
import { serverText } from '../../shell/text/words';
import type { Word } from '../../words';
import { freeNow } from './free-now';
import type { OwnWork, Place, WorkChanges, WorkProfile, WorkReference } from './profile-types';
import type { Skills, WorkQuestion, WorkRole } from './types';

/** What the seven steps of the work profile ask. */

const head = (title: Html, text: Html): Html => html`<h2>${title}</h2><p class="mut">${text}</p>`;

/**
 * A part that does not apply is passed as `false`, so that callers can list their content without
 * building it up piece by piece.
 */
const box = (title: Html, ...content: (Html | false)[]): Html =>
  html`<section class="x-box"><h3>${title}</h3>${content}</section>`;

// ---- fields: each saves itself ----

const line = (place: Place, title: Word | Html, was: string | number | null | undefined, more?: Html): Html =>
  field('text', place.join('-'), title, {
    value: was == null ? '' : String(was),
    enter: 'next',
    more: html`${on('input', 'wkField', place, self)} ${more}`,
  });

/**
 * Listens to `change` and passes itself along, because wkField has to read whether it is ticked.
 */
const check = (place: Place, title: Html, ticked: boolean): Html =>
  html`<label class="check"><input type="checkbox" ${ticked && 'checked'} ${on('change', 'wkField', place, self)}>${title}</label>`;

/**
 * The value is what gets saved; only the second part is shown.
 */
type Choice = readonly [value: string, shown: Html];

/**
 * The pressed state and `data-v` are the answer itself: wkTick and wkOne read them back from the
 * other chips under the same parent. So the buttons must stay direct children of one fieldset. An
 * answer of null matches no value and leaves them all unpressed.
 */
const chips = (
  place: Place,
  title: Html,
  many: boolean,
  all: readonly Choice[],
  chosen: readonly unknown[],
): Html =>
  html`<fieldset class="chooser wk-q"><legend>${title}</legend>${all.map(
    ([value, shown]) =>
      html`<button type="button" aria-pressed="${String(chosen.includes(value))}" data-v="${value}" ${
        many ? tap('wkTick', place, self) : tap('wkOne', place, self)
      }>${shown}</button>`,
  )}</fieldset>`;

/**
 * The server's own word is saved and only its shown form goes through serverText, so an answer
 * does not change with the language of the page.
 */
const named = (all: readonly string[]): Choice[] => all.map(one => [one, html`${serverText(one)}`]);

// ---- 1: what ----

function roles(at: OwnWork): Html {
  const { cat, p } = at;
  // A Set keeps the order in which values first appear, so the groups stand as the catalogue lists
  // them.
  const groups = [...new Set(cat.roles.map(({ group }) => group))];
  // `unchecked` may be absent, and then no role is named. Otherwise these roles are shown below
  // the groups with a link to step 6, where papers are added.
  const unchecked = cat.roles
    .filter(({ key }) => p.unchecked?.includes(key))
    .map(role => serverText(role.label));
  // The choice of being free now comes first, and only for a live profile, as guests do not find
  // the others.
  return html`${p.status === 'live' && freeNow(at)}${head(
    html`What work do you do?`,
    html`Choose up to ${MOST_ROLES}. Each one asks a few questions in step 3.`,
  )}${groups.map(group =>
    box(
      html`${serverText(group)}`,
      html`<div class="chooser">${cat.roles
        .filter(role => role.group === group)
        .map(
          ({ key, label: name }) =>
            html`<button type="button" aria-pressed="${String(p.roles.includes(key))}" ${tap('wkRole', key)}>${serverText(name)}</button>`,
        )}</div>`,
    ),
  )}${unchecked.length > 0 && html`<p>${html`Guests find you for this once its papers are checked: ${unchecked.join(', ')}`} <button class="link" ${tap('wkGo', 6)}>Papers</button></p>`}`;
}

// ---- 2: who ----

const about = ({ cat, p }: OwnWork): Html =>
  html`${head(
    html`About you`,
    html`People choose who they let into their home or boat by this. Be clear and honest.`,
  )}<div class="wk-me"><i class="wk-face" aria-hidden="true">${p.photo ? html`<img src="${img(p.photo)}" alt="">` : html`🧑`}</i><div>${filePicker(
    'image',
    p.photo ? html`📷 Change your photo` : html`📷 Add your photo`,
    html`capture="user" ${on('change', 'wkPhoto', self)}`,
  )}<p class="mut">A clear photo of your face, in good light. It must match your ID.</p></div></div>${line(
    ['name'],
    html`Your name *`,
    p.name,
    html`autocomplete="name" maxlength="80"`,
  )}${line(['phone'], html`Phone *`, asDialled(p.phone), html`type="tel" inputmode="tel" autocomplete="tel" maxlength="20"`)}<p class="mut wk-u">Only guests whom you have agreed to help see it.</p>${line(
    ['headline'],
    'One line about you',
    p.headline,
    html`maxlength="120" placeholder="e.g. Babysitter in Shela, 8 years, first aid trained"`,
  )}<label class="field">About you *<textarea name="bio" rows="5" maxlength="${LETTERS.worker}" dir="auto" placeholder="Your experience, who you have worked for, what you are good at…" ${on(
    'input',
    'wkField',
    ['bio'],
    self,
  )}>${p.bio}</textarea></label>${line(['years'], 'Years of experience', p.years, html`min="0" max="70" ${WHOLE()}`)}${chips(
    ['langs'],
    html`Languages`,
    true,
    named(cat.langs),
    p.langs,
  )}${chips(['areas'], html`Where you work`, true, named(cat.areas), p.areas)}`;

// ---- 3: skills ----

function question(role: string, { k, l = k, t, o = [], req }: WorkQuestion, answer: Skills[string]): Html {
  // Three parts, so that only this one answer is saved. For the dishes of a cook the field is
  // called `skills-cook-dishes`, and a refusal under that name leads back to step 3.
  const place: Place = ['skills', role, k];
  // A question without a label shows its key. `req` only adds the star: nothing here stops an
  // empty answer.
  const title = html`${serverText(l)}${req && ' *'}`;
  // Only a real `true` ticks the box; a question not yet answered leaves it empty.
  if (t === 'bool') return check(place, html`<span class="wk-q">${title}</span>`, answer === true);
  // A single answer is put into a list so that both kinds can be drawn alike. An unanswered
  // question becomes `[null]`, which presses no chip.
  if (t === 'multi' || t === 'sel')
    return chips(place, title, t === 'multi', named(o), Array.isArray(answer) ? answer : [answer]);
  // Any other type is a line of text, and `num` adds the attributes for whole numbers. wkField
  // tells the two apart by the input mode.
  return line(
    place,
    html`<span class="wk-q">${title}</span>`,
    answer as string,
    t === 'num' ? WHOLE() : undefined,
  );
}

/**
 * A role may have no entry in `skills` yet, so each missing answer is drawn as null. A role
 * without questions still gets its box, or the worker might think that it was forgotten.
 */
const trade = ({ skills }: WorkProfile, { key, label: name, fields }: WorkRole): Html =>
  box(
    html`${serverText(name)}`,
    ...(fields.length
      ? fields.map(one => question(key, one, skills[key]?.[one.k] ?? null))
      : [html`<p class="mut">Nothing more to ask.</p>`]),
  );

const skills = ({ cat, p }: OwnWork): Html => {
  // Filtered from the catalogue, so the boxes follow its order and not the order in which the
  // roles were chosen. A chosen role that the catalogue does not know gets no box.
  const own = cat.roles.filter(({ key }) => p.roles.includes(key));
  return html`<h2>Your skills</h2>${
    own.length
      ? own.map(role => trade(p, role))
      : html`<p class="mut">Choose what you do in step 1 first.</p>`
  }${p.roles.includes('captain') && crew(p)}`;
};

/**
 * Tapping a name calls wkCrew with `false`. The search passes on only its text, and the box with
 * the id `wkCrew` is drawn empty. A redraw of this step therefore clears whatever was put into it.
 */
const crew = ({ crew: mates }: WorkProfile): Html =>
  box(
    html`Your crew`,
    html`<p class="mut">The people who sail with you. They show on your profile (each needs their own work profile).</p><div class="chooser">${
      mates.length
        ? mates.map(
            ({ id, name }) =>
              html`<button type="button" aria-label="Remove ${name}" ${tap('wkCrew', id, false)}>${name} ✕</button>`,
          )
        : html`<p class="mut">No crew yet.</p>`
    }</div><label class="field">Add to your crew<input type="search" placeholder="Search a name to add" ${on(
      'input',
      'wkCrewFind',
      value,
    )}></label><div id="wkCrew" class="chooser"></div>`,
  );

// ---- 4: rates and days ----

const RATES = {
  hour: 'Per hour (KES)',
  day: 'Per day (KES)',
  month: 'Per month (KES)',
  job: 'Per job, from (KES)',
} as const;

/**
 * The key does three things: it finds the rate in the profile, its title in RATES, and with
 * `rates` in front it names the field, as in `rates-hour`. lacksOf takes that name apart again.
 */
const rate = (name: keyof typeof RATES, { rates }: WorkProfile): Html =>
  line(['rates', name], RATES[name], rates[name], WHOLE());

/**
 * These short names are what is saved in `avail.days`. What is shown comes from weekday, so
 * translating this list would break the days already saved.
 */
const WEEK = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];

const rates = ({ p }: OwnWork): Html => {
  // Parts of `avail` may be unset: no days means an empty list, and a tick box is ticked only by
  // `true`. Days can be several, while live-in or live-out is one answer, put into a list for
  // chips.
  const { rates: r, avail: a } = p;
  return html`${head(
    html`Rates and days`,
    html`Give at least one rate. Guests see it; the final price is agreed through Marhalo Zandrel.`,
  )}<div class="x-two">${rate('hour', p)}${rate('day', p)}</div><div class="x-two">${rate('month', p)}${rate('job', p)}</div>${line(
    ['rates', 'note'],
    'About your rates',
    r.note,
    html`maxlength="200" placeholder="e.g. Evenings after 8 pm +20%"`,
  )}${chips(
    ['avail', 'days'],
    html`Days you work`,
    true,
    WEEK.map(day => [day, html`${weekday(day)}`]),
    a.days ?? [],
  )}<div class="x-two">${line(['avail', 'from'], 'From|time', a.from, html`type="time"`)}${line(
    ['avail', 'to'],
    'To|time',
    a.to,
    html`type="time"`,
  )}</div>${chips(
    ['avail', 'live'],
    html`Live-in or live-out`,
    false,
    [
      ['out', html`Live-out`],
      ['in', html`Live-in`],
      ['either', label('Either|work')],
    ],
    [a.live],
  )}${check(['avail', 'overnight'], html`Overnight work`, a.overnight === true)}${check(
    ['avail', 'short'],
    html`Short jobs (a few hours or days)`,
    a.short === true,
  )}${check(['avail', 'long'], html`Long-term work (months)`, a.long === true)}`;
};

// ---- 5: photos ----

const pictures = ({ p: { photos, video } }: OwnWork): Html =>
  html`${head(
    html`Photos and video of your work`,
    html`Your boat, food you cooked, a room you cleaned, hair you braided… Up to ${PROFILE_PHOTOS} photos and one short video. No photos of other people’s children.`,
  )}${
    photos.length > 0 &&
    html`<div class="wk-ph">${photos.map(
      (photo, at) =>
        html`<figure><img src="${smallPhoto(img(photo))}" alt="" loading="lazy">${dropTile(photoNo(at), tap('wkPhDel', photo))}</figure>`,
    )}</div>`
  }${
    photos.length < PROFILE_PHOTOS &&
    filePicker('image', html`＋ Add photos`, on('change', 'wkPhotos', self), {
      many: true,
      look: 'btn wide',
    })
  }${box(
    html`A short video`,
    video
      ? html`<video class="wk-v" src="${img(video)}" controls playsinline preload="metadata"></video><button class="link" ${tap('wkNoVideo')}>Remove</button>`
      : false,
    filePicker(
      'video',
      video ? html`🎬 Change a video` : html`🎬 Add a video`,
      on('change', 'wkVideo', self),
      { look: 'btn wide' },
    ),
    html`<p id="wkVs" class="mut" role="status"></p>`,
  )}`;

// ---- 6: papers ----

const reference = ({ name, phone, relation }: Partial<WorkReference>, row: number): Html => {
  // References are saved by row and key through wkRef and not by a Place, because they stand in a
  // list. The operation gets the typed text itself instead of the field. Row 1 has the fields
  // `ref-1-name`, `ref-1-phone` and `ref-1-relation`.
  const one = (key: keyof WorkReference, title: Word, was?: string, more?: Html): Html =>
    field('text', `ref-${row}-${key}`, title, {
      value: was,
      enter: 'next',
      more: html`${on('input', 'wkRef', row, key, value)} ${more}`,
    });
  return html`<div class="wk-r"><div class="x-two">${one('name', 'Name', name)}${one(
    'phone',
    'Phone',
    phone,
    html`type="tel" inputmode="tel" maxlength="20"`,
  )}</div>${one('relation', 'How they know you', relation, html`maxlength="200" placeholder="e.g. I worked for her 3 years"`)}</div>`;
};

function papers({ cat, p }: OwnWork): Html {
  // The front of the ID is needed whatever the work, and each chosen role adds its own papers. A
  // paper that two roles need stands here twice, which changes nothing, as the list is only
  // searched.
  const needed = ['id_front', ...cat.roles.flatMap(({ key, needs }) => (p.roles.includes(key) ? needs : []))];
  // All kinds of the catalogue can be sent; the needed ones are only marked as such.
  const kinds = Object.entries(cat.docs).map(
    ([kind, name]) =>
      [kind, needed.includes(kind) ? html`${serverText(name)} — needed` : html`${serverText(name)}`] as const,
  );
  // The first needed paper of which none has been sent yet becomes the choice in the form. Its
  // status does not count: a paper that was turned down is still there until it is removed. With
  // the ID sent, the form moves on to the next need; when nothing is left, no kind is suggested.
  const next = needed.find(kind => !p.docs.some(doc => doc.kind === kind));
  // A paper with the status `ok` has no button to remove it. Three rows are drawn for references,
  // and a row without one yet gets an empty object, so its fields start blank.
  return html`${head(
    html`Your papers`,
    html`Kept encrypted, away from the website. Only the Marhalo Zandrel team opens them to check. Of your ID number only the last 4 digits are kept. Checked papers give you badges guests trust.`,
  )}${
    p.docs.length
      ? p.docs.map(
          doc =>
            html`<div class="x-box wk-d"><div><b>${serverText(doc.label)}</b> ${paperState(doc)}<p class="mut">${
              doc.number && html`No. ${doc.number}`
            }${doc.number && doc.expires && ' · '}${doc.expires && html`until ${dayIn(doc.expires, 'dated')}`}</p>${
              doc.note && html`<p class="bad">${serverText(doc.note)}</p>`
            }</div>${
              doc.status !== 'ok' &&
              html`<button class="x-ib" aria-label="Remove" ${tap('wkDocDel', doc.id, self)}>✕</button>`
            }</div>`,
        )
      : html`<p class="mut">No papers yet.</p>`
  }${box(
    html`Add a paper`,
    paperForm('wkPaper', on('submit', 'wkDoc', self), {
      ends: 'may',
      first: choice('kind', 'Paper', kinds, next),
    }),
  )}${box(
    html`Two references`,
    html`<p class="mut">People you worked for who can say you are good. The team calls them; they are never shown to guests.</p>`,
    ...[0, 1, 2].map(row => reference(p.refs[row] ?? {}, row)),
  )}${videoCall(p)}`;
}

const videoCall = ({ video_checks: calls }: WorkProfile): Html => {
  // The first booked call is shown with its room and turns the button from booking into changing.
  const booked = calls.find(({ status }) => status === 'booked');
  // Of the other calls at most two are shown, the first ones in the order of the list.
  const others = calls.filter(({ status }) => status !== 'booked').slice(0, 2);
  // A `datetime-local` input takes its value only with a `T` between day and time, so the space
  // from nextCall is replaced. Without that the field would start empty.
  return box(
    html`Can’t come to HQ? A video call instead`,
    html`<p class="mut">Send the photo of your ID above, then book a short video call (Monday–Saturday, 8 am–6 pm). Hold your ID next to your face. It counts as ID checked.</p>${
      booked && html`<p><b>Booked: ${byWhen(booked.slot)}</b> ${callRoom(booked.room)}</p>`
    }<label class="field">Day and time<input id="wkSlot" type="datetime-local" value="${nextCall().replace(' ', 'T')}">${inTownTime()}</label><button class="btn wide" ${tap(
      'wkVideoCall',
      self,
    )}>${booked ? html`Change` : label('Book|call')}</button>${others.map(
      ({ slot, status, note }) =>
        html`<p class="mut">${moment(slot)} · ${serverText(status)}${note && ` · ${serverText(note)}`}</p>`,
    )}`,
  );
};

// ---- 7: sending ----

/** Where each field stands, and what it is called where it was refused. */
const FIELDS: Record<keyof WorkChanges, readonly [step: number, name: Word]> = {
  roles: [1, 'What you do'],
  name: [2, 'Name'],
  photo: [2, 'Your photo'],
  phone: [2, 'Phone'],
  headline: [2, 'One line about you'],
  bio: [2, 'About you'],
  years: [2, 'Years of experience'],
  langs: [2, 'Languages'],
  areas: [2, 'Where you work'],
  skills: [3, 'Your skills'],
  rates: [4, 'Rates & days'],
  avail: [4, 'Rates & days'],
  photos: [5, 'Photos of your work'],
  video: [5, 'A short video'],
  refs: [6, 'Papers'],
};

/** What the server has refused of a profile, and what it still needs. */
export const lacksOf = ({ refused, p: { missing } }: OwnWork): { what: Html; step: number }[] => [
  ...Object.entries(refused).map(([name, why]) => {
    // The first part of the name finds the step and the second may name a rate. `rates-day` gives
    // step 4 and `Per day (KES)`. For `skills-cook-dishes` the second part is `cook`, which is no
    // rate, so the title of the field is used: `Your skills`.
    const [field, rate] = name.split('-') as [keyof WorkChanges, keyof typeof RATES | undefined];
    // What no step asks for stands in the last one.
    const [step, title] = FIELDS[field] ?? [STEPS.length];
    // A name that FIELDS does not know has no title, so the server's words stand alone. What is
    // merely missing is listed after the refusals and brings its own step along.
    return {
      what: html`${title && html`${label((rate && RATES[rate]) ?? title)}: `}${serverText(why)}`,
      step,
    };
  }),
  ...missing.map(({ l, step }) => ({ what: html`${serverText(l)}`, step })),
];

/** Whom guests find already has nothing to send. */
function sending(at: OwnWork): Html {
  // The same list serves two purposes: before sending it says what is in the way, and for a live
  // profile what can still be added.
  const { status } = at.p;
  const missing = lacksOf(at);
  // An empty list does not yet mean that all is there: a profile never saved has no `id` and
  // nothing listed as missing either. So the line that everything is there also asks for an `id`.
  return html`<h2>${status === 'live' ? html`Your profile is live` : html`Send for checking`}</h2>${
    missing.length
      ? html`<section class="x-box"><h3>${status === 'live' ? html`You can still add:` : html`Before you can send it:`}</h3>${missing.map(
          ({ what, step }) =>
            html`<button class="wk-m" ${tap('wkGo', step)}><span>${what}</span><b>Step ${step} ›</b></button>`,
        )}</section>`
      : at.p.id !== undefined && html`<p><b>✓ Everything needed is there.</b></p>`
  }${status !== 'live' && html`<p>The team checks your ID and papers and calls your references. When it is live you show in Hire help with your badges, and requests come to you through Marhalo Zandrel. Only guests whom you have agreed to help see your number.</p>`}`;
}

/**
 * The place in this list is the step number less one: `roles` at 0 is step 1. FIELDS, the link to
 * step 6 and the texts that mention step 1 or step 3 rely on this order, so a step that is moved
 * or added has to be changed there too. `sending` must stay last, because lacksOf uses the length
 * of the list for names it does not know.
 */
export const STEPS: ((at: OwnWork) => Html)[] = [roles, about, skills, rates, pictures, papers, sending];
