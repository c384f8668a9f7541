/*
 * Lets somebody make, change and delete a figure of the living map in a sheet. The state between
 * the steps is AED, one working copy: workOn sets it, actorEditor draws the form from it, and
 * actorRead writes the form back into it at every input and once more on saving. Saving then
 * checks the copy, turns typed names into ids and sends the figure to the server if this person
 * can publish, or else stores it on the phone. The draft in `phone` follows the changes and is
 * ended only after a save or a delete has gone through.
 */
import './editor.css';
import { LETTERS } from '../../../places/limits';
import { sendOnce } from '../../../server/requests/send-form';
import { SV } from '../../../server/state';
import { now } from '../../../shell/clock';
import { type Html, html, label } from '../../../shell/markup';
import { on, self, tap } from '../../../shell/operations-table';
import { $, draw } from '../../../shell/page';
import { clearErrors, field, fieldError, typed } from '../../../shell/parts/form';
import { sheetHead } from '../../../shell/parts/parts';
import { sure } from '../../../shell/parts/sure';
import { closeSheetOf, openSheet, stillOpen } from '../../../shell/sheets/sheets';
import { S } from '../../../shell/state';
import { toast, xOffline } from '../../../shell/toast';
import { go } from '../../../shell/views/views';
import type { Word } from '../../../words';
import { AK, AK_LABEL } from '../kinds';
import { actRefresh } from '../layer/layer';
import { actorById } from '../model/actors';
import { DAYN, windowsFor } from '../model/schedule';
import { actorFollow, actorUnfollow } from '../sheet/follow';
import { QZV } from '../state';
import type { Actor, ActorAction, ActorBag } from '../types';
import { boughtAt, targetOf } from './button-target';
import { AED, phone, workOn } from './edit-copy';
import { canPublish, ownsPublished } from './rights';
import { dropLocal, put, saveLocalActors, serverDelete, serverSave, stripA } from './sources';

/** Puts somebody or something on the living map: what it is, when it is out, where it goes. */

export function actorNew(): void {
  if (S.tab !== 'ramani') go('ramani');
  // Without a figure this asks for the draft kept under "new", so a new figure that was left
  // unfinished comes back instead of a blank one.
  workOn();
  actorEditor();
}

/**
 * An id that no figure has does nothing. Otherwise the editor gets a copy, or the draft left of
 * this figure, and the one on the map stays as it is until it is saved.
 */
export function actorEdit(id: string): void {
  const actor = actorById(id);
  if (!actor) return;
  workOn(stripA(actor));
  actorEditor();
}

// ---- the form ----

type ActKind = ActorAction['t'];

/** What a button may be made to do here. One that opens a screen of the app can be kept or taken away. */
const BUTTONS: [kind: ActKind | '', name: Word][] = [
  ['', 'None'],
  ['item', 'Book a listing'],
  ['sm', 'Open a Shela place'],
  ['shop', 'Open a shop'],
  ['wa', 'WhatsApp'],
];

/** Only people who share their position are live. */
const KINDS = Object.keys(AK).filter(kind => kind !== 'avatar');

const option = (value: string, name: Html, chosen: boolean): Html =>
  html`<option value="${value}" ${chosen && html`selected`}>${name}</option>`;

const kindField = (): Html =>
  html`<label class="field">What is it<select name="kind">${KINDS.map(kind =>
    option(kind, html`${AK[kind]!.e} ${label(AK_LABEL[kind]!)}`, kind === AED.kind),
  )}</select></label>`;

function buttonFields(): Html {
  const { t = '', ref = '', label: text = '' } = AED.act ?? {};
  // A screen of the app is offered only to a figure that has one already. Its ref is not shown,
  // and actOf brings it back on reading.
  const kinds = t === 'fn' ? [...BUTTONS, ['fn', 'A screen of the app'] as const] : BUTTONS;
  return html`<fieldset class="field ae-set" data-act="${t}"><legend>Button</legend><select name="act" aria-label="What the button does" ${on(
    'change',
    'actorButton',
    self,
  )}>${kinds.map(([kind, name]) =>
    option(kind, label(name), kind === t),
  )}</select><input name="ref" aria-label="What it opens" maxlength="80" autocomplete="off" autocapitalize="none" placeholder="listing id / sh-024 / shop-name / 2547…" value="${
    t === 'fn' ? '' : ref
  }"><input name="text" aria-label="Button text" maxlength="60" autocomplete="off" placeholder="Button text, e.g. Book the sail" value="${text}"></fieldset>`;
}

/** A button was chosen: the form asks what it opens. Who has a shop most likely means that. */
export function actorButton(choice: HTMLSelectElement): void {
  const { form, value } = choice;
  choice.closest<HTMLElement>('.ae-set')!.dataset.act = value;
  clearErrors(form!);
  const target = form!.elements.namedItem('ref') as HTMLInputElement;
  // What somebody has typed is left alone. The name filled in here fires no input event, so it
  // reaches AED with the next actorRead; targetOf later turns it into the slug.
  if (value === 'shop' && !target.value) target.value = SV.shop?.name ?? '';
}

function bagFields(): Html {
  const { label: what = '', sm, shop = '' } = AED.bag ?? {};
  // One field serves both kinds of place: a village place is written with "sm:" before its id, as
  // in "sm:sh-024", and bagOf takes that off again.
  return html`<fieldset class="field ae-set"><legend>Shopping balloon (optional)</legend><input name="bag" aria-label="What was bought" maxlength="80" autocomplete="off" placeholder="Kikoi &amp; sandals" value="${what}"><input name="from" aria-label="Where it was bought" maxlength="80" autocomplete="off" autocapitalize="none" placeholder="sm:sh-024 or shop" value="${
    sm ? `sm:${sm}` : shop
  }"></fieldset>`;
}

export const pointsText = ({ path: { length } }: Pick<Actor, 'path'>): Html =>
  html`Route: ${length} [point|points]`;

/**
 * Stands apart from the form so that actorClear can draw it anew without touching the fields.
 */
const routeBlock = (): Html =>
  html`<header><h3>${pointsText(AED)}</h3>${
    AED.path.length > 0 && html`<button type="button" class="link" ${tap('actorClear')}>Clear</button>`
  }</header><button type="button" class="btn gold wide" ${tap('actorPickRoute')}>📍 Tap points on the map</button>`;

/**
 * Draws whatever AED holds, so workOn has to come first. The form has `novalidate`, which leaves
 * it to `readable` to say what is wrong. A new figure gets no Delete.
 */
export function actorEditor(): void {
  const { id, name, sub, note, times, days, _new } = AED;
  openSheet(
    html`${sheetHead(_new ? html`＋ Add to the map` : html`✎ Edit`, {
      sub: html`Characters move along the real paths (boats keep to the water). Trees, wells and stalls stay put. Give each one a time so Shela lives through the day.`,
    })}${phone.line()}<form id="actForm" data-keeps novalidate ${on('submit', 'actorSave', self)} ${on('input', 'actorRead')}>${kindField()}${field(
      'text',
      'name',
      'Name',
      {
        value: name,
        placeholder: 'Captain Omar’s dhow / Donkey rides / School run',
        more: html`maxlength="80"`,
      },
    )}${field('text', 'sub', 'What they are doing', {
      value: sub,
      placeholder: 'Sunset sail from Shela jetty',
      more: html`maxlength="120"`,
    })}<label class="field">Details<textarea name="note" rows="3" maxlength="${LETTERS.figure}">${note}</textarea></label>${field(
      'text',
      'times',
      'When (blank = all day)',
      { value: times, placeholder: '06:00-09:00,16:30-19:00 · or: prayer · daylight' },
    )}${field('text', 'days', 'Days (blank = every day)', {
      value: days,
      placeholder: 'mon-fri · fri · sat,sun',
      more: html`autocapitalize="none"`,
    })}${buttonFields()}${bagFields()}<div id="actWay">${routeBlock()}</div><button class="btn gold wide">Save</button>${
      !_new && html`<button type="button" class="link bad" ${tap('actorDelete', id, self)}>Delete</button>`
    }</form>`,
  );
  phone.drawn(AED);
}

/** The button as the form has it; what was not changed keeps what the form cannot show. */
function actOf(t: ActKind | '', ref: string, text: string): ActorAction | undefined {
  const { act } = AED;
  if (!t) return undefined;
  // Spreading the old action keeps parts without a field, such as the `msg` of a WhatsApp button.
  // With another kind or another ref the action is built afresh, and the old message does not go
  // with it.
  if (act?.t === t && (t === 'fn' || ref === act.ref)) return { ...act, label: text };
  return { t, ref, label: text };
}

function bagOf(what: string, from: string): ActorBag | undefined {
  // A bag without a label is no bag, even when a place was written.
  if (!what) return undefined;
  if (from.startsWith('sm:')) return { label: what, sm: from.slice(3) };
  return { label: what, ...(from && { shop: from }) };
}

/** Takes over what stands in the form. */
export function actorRead(): void {
  const form = $<HTMLFormElement>('actForm');
  if (!form) return;
  const text = (name: string): string => typed(form, name);
  const kind = text('kind');
  // AED is changed in place, and id, path and `_new` stay as they were. An emptied button or bag
  // is overwritten with undefined, so the old one does not linger. Days go to small letters
  // because areDays compares them exactly: "Mon-Fri" passes as "mon-fri".
  Object.assign(AED, {
    kind,
    name: text('name') || AK_LABEL[kind]!,
    sub: text('sub'),
    note: text('note'),
    times: text('times'),
    days: text('days').toLowerCase(),
    act: actOf(text('act') as ActKind | '', text('ref'), text('text')),
    bag: bagOf(text('bag'), text('from')),
  });
  phone.keep(AED);
}

export function actorClear(): void {
  // The draft is kept here as well, because clearing the route is a tap and not an input to the
  // form.
  AED.path = [];
  phone.keep(AED);
  draw($('actWay'), routeBlock());
}

// ---- saving ----

const areDays = (days: string): boolean => days.split(/[-,]/).every(day => DAYN.includes(day.trim()));

/** Says beside a field what would keep the figure off the map; true when nothing does. */
function readable(form: HTMLFormElement): boolean {
  const { times, days } = AED;
  // One error is shown at a time: hours, then days, then the button. Blank hours and days pass.
  // For "mon-fri,sun" the days are checked as "mon", "fri" and "sun".
  if (times && !windowsFor({ times }, now()).length)
    fieldError(form, 'times', 'Write the hours like 06:00-09:00');
  else if (days && !areDays(days)) fieldError(form, 'days', 'Write the days like mon-fri or sat,sun');
  else if (AED.act && !targetOf(AED.act))
    fieldError(
      form,
      'ref',
      AED.act.t === 'wa' ? 'Write the number like 254712345678' : 'Write its name as it stands in the app',
    );
  else return true;
  return false;
}

export async function actorSave(form: HTMLFormElement): Promise<void> {
  // Values set from code have fired no input event, so the form is read once more before anything
  // is checked.
  actorRead();
  if (!readable(form)) return;
  if (!AED.path.length) return toast(html`Tap “📍 Tap points on the map” to place it first`);
  // `_new` is taken out here and so is not saved with the figure. The button has passed
  // `readable`, so its name can be turned into an id; a bag is not checked, and a shop that nobody
  // knows stays as it was written.
  const { _new, act, bag, ...facts } = AED;
  const actor = {
    ...facts,
    act: act && { ...act, ref: targetOf(act) ?? act.ref },
    bag: bag && boughtAt(bag),
  };
  let { id } = actor;
  if (canPublish()) {
    const save = form.querySelector<HTMLButtonElement>('.btn.gold')!;
    const saved = await sendOnce(save, async () => {
      // The server's answer gives the id to follow, in place of the one made on the phone.
      ({ id } = await serverSave(actor));
    });
    // Leaving here keeps the sheet and the draft, so the figure can be sent again.
    if (!saved) return;
    toast(html`Saved for everyone on Marhalo Zandrel`);
  } else {
    QZV.local = put(QZV.local, actor);
    if (!saveLocalActors()) return toast(html`Could not save it — this phone has no room left`, 5000);
    toast(
      SV.user && !SV.on
        ? html`Saved on this phone — save it again with signal to publish it for everyone`
        : html`Saved on this phone — sign in as a provider or admin to publish it for everyone`,
      5000,
    );
  }
  phone.done();
  actRefresh();
  // The sheet may have been closed while the server was answering; then the map does not start
  // following the figure.
  if (stillOpen(form)) actorFollow(id, true);
}

/** A published figure is only gone once the town's server has taken it away. */
export async function actorDelete(id: string, button: HTMLButtonElement): Promise<void> {
  // The first tap only asks; the second goes on.
  if (!sure(button, 'Tap again to delete it')) return;
  if (ownsPublished(id)) {
    if (!SV.on) return void xOffline();
    // The server comes first: without its answer the function ends here, and the figure, the draft
    // and the sheet stay. A figure that is just on this phone skips this and is dropped at once.
    if (!(await sendOnce(button, () => serverDelete(id)))) return;
  }
  phone.done();
  dropLocal(id);
  // Following has to end with the figure, or QZV.follow would still name one that is gone.
  if (QZV.follow === id) actorUnfollow();
  closeSheetOf(button);
  actRefresh();
  toast(html`Removed`);
}
