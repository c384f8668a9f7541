/*
 * Draws the form of a boat and saves it. The boat that was drawn is remembered, and saving
 * compares the typed values with it, so that only differences go through saveShared and changes by
 * others can be noticed. A new boat is created first, which gives it an id; the comparing step
 * follows only if an earlier try ended without a known answer. The draft on the phone is dropped
 * once the server has answered well.
 */
import { type Name, saveShared } from '../../server/changed/changed';
import { beginOnce } from '../../server/requests/one-tap';
import { dotted, type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { qzwStatus } from '../../shell/panel/panel';
import { choice } from '../../shell/parts/form';
import { serverText, wholeText } from '../../shell/text/words';
import type { Word } from '../../words';
import { draftOf, forget, keepOne } from './drafts';
import { askedOf, BOAT, NEW_BOAT, ON_BOARD } from './fields';
import { area, chips, isWhole, number, text, tick, typedInto } from './inputs';
import { boatWith, change, FL, fleetPath, openBoat, type Place, sayWhy, shows, taken } from './state';
import type { FleetMade, OwnBoat } from './types';

/** What kind of boat it is, and what guests find on board. */

type Options = readonly (readonly [value: string, text: Word])[];

/** What can be chosen for each rule. */
const RULES: Record<keyof typeof ON_BOARD, [title: Word, options: Options]> = {
  shoes: [
    'Shoes',
    [
      ['off', 'Shoes off'],
      ['ok', 'Shoes OK'],
    ],
  ],
  music: [
    'Music',
    [
      ['yes', 'Guests can play music'],
      ['no', 'Quiet boat'],
    ],
  ],
  food: [
    'Bring food',
    [
      ['yes', 'Yes'],
      ['no', 'No'],
    ],
  ],
  alcohol: [
    'Alcohol',
    [
      ['no', 'No alcohol'],
      ['byo', 'Bring your own'],
      ['yes', 'Served on board'],
    ],
  ],
  smoking: [
    'Smoking',
    [
      ['no', 'No smoking'],
      ['yes', 'Smoking allowed'],
    ],
  ],
};

/**
 * The empty value stands for no choice. asSent fills unset rules with the same empty text, so a
 * list that nobody touched does not count as changed.
 */
const none = (): readonly [string, Html] => ['', html`—`];

/** The boat that the form shows, as it was read. */
let drawn: OwnBoat | undefined;

export function boatTab(boat?: OwnBoat): Html {
  // Has to follow every drawing, because saveBoat measures changes against what the form showed.
  // Against a newer copy, what somebody else has changed since would look like a change typed
  // here.
  drawn = boat;
  const { kinds, jetties, comfort } = FL.d;
  return html`<h2>The boat</h2>${chips(BOAT.kind, html`What kind of boat`, kinds, boat ? [boat.kind] : [])}${text(
    BOAT.name,
    'Name of the boat',
    { value: boat?.name, placeholder: html`${EXAMPLE.name}` },
  )}${
    !boat &&
    text(NEW_BOAT.number, 'Hull or registration number (painted on the boat) *', {
      placeholder: html`${EXAMPLE.number}`,
      more: html`autocapitalize="characters"`,
    })
  }<div class="x-two">${number(BOAT.length_m, 'Length (m)', { value: boat?.length_m })}${number(
    BOAT.hp,
    'Engine (hp)',
    { value: boat?.hp, placeholder: '0 = sails only' },
  )}</div><div class="fl-3">${number(BOAT.capacity, 'People it takes', { value: boat?.capacity })}${number(
    BOAT.lifejackets,
    'Life-jackets: adults',
    { value: boat?.lifejackets },
  )}${number(BOAT.kids_jackets, 'Life-jackets: children', { value: boat?.kids_jackets })}</div>${
    boat?.checked &&
    html`<p class="mut">${html`The team looks at these numbers first. Until then guests read: ${boat.checked.capacity} [seat|seats], ${boat.checked.lifejackets} [life jacket|life jackets].`}</p>`
  }${choice(
    BOAT.home_jetty.id,
    'Home jetty',
    [none(), ...jetties.map(({ id, name }) => [id, html`${wholeText(name)}`] as const)],
    boat?.home_jetty,
  )}${chips(BOAT.comfort, html`Comfort on board`, comfort, boat?.comfort ?? [])}${area(
    BOAT.about,
    'About the boat',
    boat?.about,
    'Built in Matondoni in 2015, carved bow, a shaded deck for 10…',
  )}<h3>${label('On board|boat')}</h3><div class="fl-r">${Object.entries(ON_BOARD).map(([rule, { id }]) => {
    const [title, options] = RULES[rule as keyof typeof ON_BOARD];
    return choice(id, title, [none(), ...options], boat?.rules[rule]);
  })}</div>${tick(
    BOAT.taxi_on,
    html`Also take boat-taxi and airport rides (the captain goes online in the app)`,
    boat?.taxi_on ?? false,
  )}${
    boat &&
    html`${tick(BOAT.active, html`This boat is working (untick to pause it)`, boat.active)}<button class="link bad" ${tap('qzwFDel')}>Delete this boat</button>`
  }`;
}

/** Names and numbers are the same in every language. */
const EXAMPLE = { name: 'Bahari Yetu', number: 'ZNU 123' };

/** What this tab keeps on the phone; "tried" while it is not known whether a new boat has arrived. */
const OF_BOAT = { ...BOAT, ...NEW_BOAT, ...ON_BOARD, tried: { id: 'tried', tab: 1 } };

/** Several people of a business may have changed it at once. */
const NAMES: Record<string, Name<never>> = {
  kind: 'What kind of boat',
  name: 'Name of the boat',
  length_m: 'Length (m)',
  hp: 'Engine (hp)',
  capacity: 'People it takes',
  lifejackets: 'Life-jackets: adults',
  kids_jackets: 'Life-jackets: children',
  home_jetty: ['Home jetty', (jetty: string) => wholeText(FL.d.jetties.find(({ id }) => id === jetty)?.name)],
  comfort: [
    'Comfort on board',
    (keys: string[]) =>
      dotted(...FL.d.comfort.map(({ k, label: name }) => keys.includes(k) && serverText(name))),
  ],
  about: 'About the boat',
  rules: [
    'On board|boat',
    (rules: OwnBoat['rules']) =>
      dotted(
        ...Object.entries(RULES).map(([rule, [, options]]) => {
          // An unset rule is an empty text and matches no option, so it gives undefined and no
          // label.
          const chosen = options.find(([value]) => value === rules[rule]);
          return chosen && label(chosen[1]);
        }),
      ),
  ],
  taxi_on: 'Boat taxi',
  active: 'This boat is working (untick to pause it)',
};

/** A boat as its form would send it back unchanged. */
const asSent = (boat?: OwnBoat): Partial<OwnBoat> => ({
  ...boat,
  rules: { ...Object.fromEntries(Object.keys(RULES).map(rule => [rule, ''])), ...boat?.rules },
});

/** Saves the boat; a new one is there once, however often its answer is lost. */
export async function saveBoat(place: Place): Promise<boolean> {
  const boat = openBoat();
  // The rules go under a key of their own. The hull number stays out of body, since the form asks
  // for it only when the boat is new; withNumber is for checking and creating.
  const body: Record<string, unknown> = { ...typedInto(BOAT), rules: typedInto(ON_BOARD) };
  const withNumber = { ...body, ...typedInto(NEW_BOAT) };
  // An existing boat is checked against what askedOf returns for it, a new one against all fields
  // of BOAT and NEW_BOAT.
  if (!isWhole(boat ? askedOf(boat, body) : { ...BOAT, ...NEW_BOAT }, withNumber)) return false;
  qzwStatus('Saving…');
  try {
    // begin runs only for a new boat. Its false means that the boat was just created from these
    // values, so the PATCH is skipped; its true means that the server may hold what was typed at
    // an earlier try, so the present values are sent after it.
    if (boat || (await begin(withNumber, place))) {
      // For a boat made a moment ago there is no drawn boat to compare with: the base is just a
      // set of empty rules. The path is put together inside the callback, when begin has already
      // written the new id into place.
      const saved = await saveShared(asSent(boat && drawn), body, NAMES, changes =>
        change('PATCH', `/boats/${place.boat}`, changes, undefined, place.fleet),
      );
      // Nothing was saved: "Saving…" is taken away, and the draft stays for another try.
      if (!saved) {
        if (shows(place)) qzwStatus();
        return false;
      }
      // The next save of the same form has to compare with what is stored now, not with the boat
      // as it was before this save.
      drawn = boatWith(place.boat, place.fleet);
    }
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
  // Read before the next line sets the mark, otherwise every first try would look like a second
  // one.
  const tried = draftOf(place).tried === true;
  // Set before the request, so that it outlives a failure. If the first answer is lost, the mark
  // stays, the second try returns true, and saveBoat sends the current values once more. A clean
  // first try returns false, and forget removes the mark.
  keepOne('tried', true, place);
  const made = await beginOnce<FleetMade>(fleetPath('/boats'), body, 'new');
  taken(made!, place.fleet);
  forget(OF_BOAT, place);
  // shows must be asked while place still has its old boat. Then FL and place get the same id, so
  // that later checks in saveBoat still find the form on screen.
  if (shows(place)) FL.boat = made!.id;
  // Changes the caller's object on purpose: saveBoat takes the boat for its PATCH, its draft and
  // drawn from it. The draft above had to be dropped first, under the place where it was typed.
  place.boat = made!.id;
  return tried;
}
