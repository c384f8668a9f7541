import { oneTap } from '../../server/requests/one-tap';
import { type Html, html } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { qzwFlag, qzwStatus } from '../../shell/panel/panel';
import { choice } from '../../shell/parts/form';
import type { Word } from '../../words';
import { draftOf, forget, keepOne, marked } from './drafts';
import { area, chips, isTicked, number, said, text, tick } from './fields';
import { change, FL, fleetPath, openBoat, type Place, sayWhy, shows, taken } from './state';
import type { FleetMade, OwnBoat } from './types';

/** What kind of boat it is, and what guests find on board. */

type Options = readonly (readonly [value: string, text: Word])[];

/** The field of each rule, its name, and what can be chosen. */
const RULES: Record<string, [name: string, title: Word, options: Options]> = {
  shoes: [
    'fR1',
    'Shoes',
    [
      ['off', 'Shoes off'],
      ['ok', 'Shoes OK'],
    ],
  ],
  music: [
    'fR2',
    'Music',
    [
      ['yes', 'Guests can play music'],
      ['no', 'Quiet boat'],
    ],
  ],
  food: [
    'fR3',
    'Bring food',
    [
      ['yes', 'Yes'],
      ['no', 'No'],
    ],
  ],
  alcohol: [
    'fR4',
    'Alcohol',
    [
      ['no', 'No alcohol'],
      ['byo', 'Bring your own'],
      ['yes', 'Served on board'],
    ],
  ],
  smoking: [
    'fR5',
    'Smoking',
    [
      ['no', 'No smoking'],
      ['yes', 'Smoking allowed'],
    ],
  ],
};

const none = (): readonly [string, Html] => ['', html`—`];

export function boatTab(boat?: OwnBoat): Html {
  const { kinds, jetties, comfort } = FL.d;
  return html`<h2>The boat</h2>${chips('fK', html`What kind of boat`, kinds, boat ? [boat.kind] : [], 'one')}${text(
    'fN',
    'Name of the boat',
    { value: boat?.name, placeholder: html`${EXAMPLE.name}`, more: html`maxlength="60"` },
  )}${
    !boat &&
    text('fNo', 'Hull or registration number (painted on the boat) *', {
      placeholder: html`${EXAMPLE.number}`,
      more: html`maxlength="20" autocapitalize="characters"`,
    })
  }<div class="x-two">${number('fL', 'Length (m)', { value: boat?.length_m, more: html`step="0.5"` })}${number(
    'fH',
    'Engine (hp)',
    { value: boat?.hp, placeholder: '0 = sails only' },
  )}</div><div class="fl-3">${number('fC', 'People it takes', { value: boat?.capacity })}${number(
    'fJ',
    'Life-jackets: adults',
    { value: boat?.lifejackets },
  )}${number('fJk', 'Life-jackets: children', { value: boat?.kids_jackets })}</div>${choice(
    'fJt',
    'Home jetty',
    [none(), ...jetties.map(({ id, name }) => [id, html`${name}`] as const)],
    boat?.home_jetty,
  )}${chips('fCo', html`Comfort on board`, comfort, boat?.comfort ?? [], 'some')}${area(
    'fA',
    'About the boat',
    boat?.about,
    'Built in Matondoni in 2015, carved bow, a shaded deck for 10…',
  )}<h3>On board</h3><div class="fl-r">${Object.entries(RULES).map(([rule, [name, title, options]]) =>
    choice(name, title, [none(), ...options], boat?.rules[rule]),
  )}</div>${tick(
    'fT',
    html`Also take boat-taxi and airport rides (the captain goes online in the app)`,
    boat?.taxi_on ?? false,
  )}${
    boat &&
    html`${tick('fOn', html`This boat is working (untick to pause it)`, boat.active)}<button class="link bad" ${tap('qzwFDel')}>Delete this boat</button>`
  }`;
}

/** Names and numbers are the same in every language. */
const EXAMPLE = { name: 'Bahari Yetu', number: 'ZNU 123' };

/** The fields of this tab, among those of the others in a draft. */
const OF_BOAT = /^(f[A-Z]|chips:f(K|Co)$|tried$)/;

const form = () => ({
  kind: marked('fK')[0],
  name: said('fN'),
  length_m: said('fL'),
  hp: said('fH'),
  capacity: said('fC'),
  lifejackets: said('fJ'),
  kids_jackets: said('fJk'),
  home_jetty: said('fJt'),
  comfort: marked('fCo'),
  about: said('fA'),
  rules: Object.fromEntries(Object.entries(RULES).map(([rule, [name]]) => [rule, said(name)])),
  taxi_on: isTicked('fT'),
  ...(document.querySelector('#flt [name="fOn"]') && { active: isTicked('fOn') }),
});

/** Saves the boat; a new one is there once, however often its answer is lost. */
export async function saveBoat(place: Place): Promise<boolean> {
  const boat = openBoat();
  const body = form();
  if (!body.kind) return missing('fK', 'Choose the kind of boat');
  if (!body.name) return missing('fN', 'Type the name of the boat');
  const number = said('fNo');
  if (!boat && !number) return missing('fNo', 'Type the hull or registration number');
  qzwStatus('Saving…');
  try {
    if (boat || (await begin({ ...body, number }, place)))
      await change('PATCH', `/boats/${place.boat}`, body, undefined, place.fleet);
    forget(OF_BOAT, place);
    if (shows(place)) qzwStatus('Saved ✓');
    return true;
  } catch (error) {
    sayWhy(error, place);
    return false;
  }
}

/** Gives the boat its number. Says whether it may be there as it was typed before an answer that was lost. */
async function begin(body: object, place: Place): Promise<boolean> {
  const tried = draftOf(place).tried === true;
  keepOne('tried', true, place);
  const made = await oneTap<FleetMade>(fleetPath('/boats'), body, ' new');
  taken(made!, place.fleet);
  forget(OF_BOAT, place);
  if (shows(place)) FL.boat = made!.id;
  place.boat = made!.id;
  return tried;
}

export const missing = (field: string, says: Word): false => {
  qzwFlag(field, says);
  return false;
};
