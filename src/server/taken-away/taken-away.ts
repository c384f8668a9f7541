/*
 * Turns a refusal that lists who counts on something into a dialog, and sends the change again
 * with the answers. The list travels in the refusal's `now`; each entry becomes a row, with a
 * select only where it has more than one way, and the form gives back one way per entry code.
 * Those answers go to the caller's `send`, and a new refusal of the same kind opens the dialog
 * again with the list that came with it. Going back ends in a failure, so the caller never takes
 * it for a change that was made.
 */
import './taken-away.css';
import { dotted, type Html, html } from '../../shell/markup';
import { answered } from '../../shell/parts/dialog';
import { choice } from '../../shell/parts/form';
import { dial } from '../../shell/parts/parts';
import { money0 } from '../../shell/text/money';
import { wholeText } from '../../shell/text/words';
import { RequestFailure } from '../requests/failure';
import type { CountsOn, Way } from './types';

/** Before a business takes something away, its people read who counts on it, and say what becomes of each. */

const WAYS: Record<Way, (back: number, where?: string) => Html> = {
  keep: (_, where) => (where ? html`Keep it: they come to ${wholeText(where)}` : html`Keep it as agreed`),
  repair: () => html`Keep it: the boat works again 12 hours before`,
  day: () => html`Ask for another day`,
  off: back => (back ? html`Call it off: ${money0(back)} goes back` : html`Call it off`),
  others: () => html`Another boat does it, or the money goes back`,
  unsure: back => html`Not sure then: within a day ${money0(back)} goes back`,
};

/** Where there is only one way, nothing is asked. */
const row = ({ code, what, who, phone, back, ways, where }: CountsOn, at: number): Html =>
  html`<li><p id="qzgone${at}"><b>${wholeText(what)}</b><br>${dotted(
    wholeText(who),
    phone && dial(`+${phone}`, undefined, who),
    ways.length === 1 && WAYS[ways[0]!](back, where),
  )}</p>${
    ways.length > 1 &&
    choice(code, html``, optionsOf(ways, back, where), '', html`required="" aria-labelledby="qzgone${at}"`)
  }</li>`;

/**
 * The empty first option keeps a required select invalid until a way is picked.
 */
const optionsOf = (ways: readonly Way[], back = 0, where?: string): [way: string, shown: Html][] => [
  ['', html`Choose…`],
  ...ways.map((way): [string, Html] => [way, WAYS[way](back, where)]),
];

/** One choice for all, wherever somebody has that way. */
function forAll(list: readonly CountsOn[]): Html | false {
  const open = list.filter(({ ways }) => ways.length > 1);
  // Ways stand in the order of `WAYS`, each once, if at least one open row offers it.
  const ways = (Object.keys(WAYS) as Way[]).filter(way => open.some(one => one.ways.includes(way)));
  // With one or two open rows this gives false: three are the least for which it is shown.
  return open.length > 2 && choice('', html`For all of them`, optionsOf(ways, 0, open[0]?.where));
}

/** What there is to do; where nothing can be chosen, how much it is. */
function about(list: readonly CountsOn[]): Html {
  if (list.some(({ ways }) => ways.length > 1))
    return html`Say what becomes of each. The app tells whoever has an account.`;
  // Reached only when no row has a choice: entries with 300, 0 and 200 to go back give 500.
  const sum = list.reduce((all, { back }) => all + back, 0);
  return html`${html`${list.length} [booking or promise ends|bookings and promises end] with it. The app tells whoever has an account.`}${
    sum > 0 && html` ${html`In all ${money0(sum)} can go back.`}`
  }`;
}

type Chosen = Record<string, Way>;

const choose = (list: readonly CountsOn[]): Promise<Chosen | undefined> =>
  answered<Chosen>(
    'qzgone',
    html`Somebody counts on this`,
    html`<form method="dialog"><p class="mut" tabindex="-1" autofocus>${about(list)}</p>${forAll(list)}<ul>${list.map(
      row,
    )}</ul><button class="btn gold wide">Go on</button><button type="button" class="btn wide">Back, change nothing</button></form>`,
    (dialog, done) => {
      const form = dialog.querySelector('form')!;
      const [go, back] = form.querySelectorAll('button');
      const ready = (): void => {
        go!.disabled = !form.checkValidity();
      };
      form.onchange = ({ target }) => {
        const { name, value } = target as HTMLSelectElement;
        // Only the select for all has no name. Its value goes to the rows that offer it and the
        // others keep theirs; the empty option is in each of them, so picking it clears them all.
        if (!name)
          for (const one of form.querySelectorAll<HTMLSelectElement>('li select'))
            if ([...one.options].some(option => option.value === value)) one.value = value;
        ready();
      };
      form.onsubmit = event => {
        event.preventDefault();
        const said = new FormData(form);
        // A row with a single way has no select, so the form holds nothing under its code and its
        // only way is taken.
        done(
          Object.fromEntries(
            list.map(({ code, ways }) => [code, (said.get(code) as Way | null) ?? ways[0]!]),
          ),
        );
      };
      back!.onclick = () => done();
      // Needed before the first change too: the button starts disabled if a row waits for a
      // choice, and enabled if none does.
      ready();
    },
  );

/** Sends a change again with what was chosen, until nobody has come to count on it meanwhile. */
export async function seeFirst<T>(
  refused: RequestFailure,
  send: (promised: Chosen) => Promise<T>,
  before: Chosen = {},
): Promise<T> {
  const chosen = await choose(refused.answer.now as CountsOn[]);
  if (!chosen) throw new RequestFailure('refused', 'Nothing was changed', refused.status);
  // Earlier answers go along again, and a newer one for the same code wins: A "keep", then B
  // "off", sends both.
  const promised = { ...before, ...chosen };
  return send(promised).catch(error => {
    if (error instanceof RequestFailure && error.reason === 'promised')
      return seeFirst(error, send, promised);
    throw error;
  });
}
