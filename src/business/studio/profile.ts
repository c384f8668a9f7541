/*
 * Draws the profile tab and gathers its fields for saving. Most values live in form fields, with
 * what was typed in STU.typed, while languages and amenities are lists in STU that the chips
 * switch. The writer sends a short note to the server and puts the draft into that same state, so
 * the person sees it as unsaved input and saves it like their own words. Some values are shown
 * differently from how they are stored, and profileFields has to turn them back.
 */
import './profile.css';
import { LETTERS } from '../../places/limits';
import { ofBusiness } from '../../server/account/of-business';
import { api } from '../../server/requests/api';
import { tell } from '../../server/requests/send-form';
import { type Html, html, label } from '../../shell/markup';
import { call, run, self, tap } from '../../shell/operations-table';
import { $, draw } from '../../shell/page';
import { stuLocal } from '../../shell/text/phone';
import { joined } from '../../shell/text/text';
import { serverText } from '../../shell/text/words';
import { toast } from '../../shell/toast';
import type { Word } from '../../words';
import type { ProfileDraft, ProviderProfile } from '../types';
import { stuCatPick } from './category-fields';
import { fieldText, keeping, saveButton, shown, textField } from './fields';
import { markUnsent, STU } from './state';

/** What a business is, how guests reach it, and what it offers them. */

export function stuProfile(p: ProviderProfile): Html {
  // Languages come as an object from value to name. Amenities are plain strings, so each serves as
  // its own value and name.
  const { languages, amenities } = p.choices;
  return html`${textField('name', 'Business name', p.name, { longest: 100 })}${stuCatPick(shown('category', p.category), shown('subcategory', p.subcategory), keeping)}${textField(
    'kind',
    'How you describe it (optional)',
    ownKind(p),
    {
      longest: 60,
      placeholder: html`Family dhow since 1980 · Rooftop guesthouse`,
    },
  )}${textField('tagline', 'Tagline — the first line guests see', p.tagline, {
    longest: 140,
    placeholder: html`Sunset sails on a family dhow`,
  })}<label class="field">Your story<textarea name="bio" rows="5" maxlength="${LETTERS.business}" placeholder="Who you are, what makes it special…" ${keeping(
    'bio',
  )}>\n${shown('bio', p.bio)}</textarea></label>${writer()}${chips(
    'Languages you speak',
    'lang',
    Object.entries(languages),
  )}${chips(
    'Good to know',
    'am',
    amenities.map(one => [one, one]),
  )}${contacts(p)}${saveButton(tap('stuSaveAll', self), html`Save profile`)}`;
}

/** A kind that says no more than the type is not shown as a description. */
const ownKind = ({ kind, subcategory }: ProviderProfile): string =>
  kind === 'Business' || kind === subcategory ? '' : kind;

// ---- what is chosen by a tap ----

type Chosen = 'lang' | 'am';

/**
 * The chips are buttons, not inputs: what is pressed is known only from STU[list], and
 * profileFields reads it there.
 */
const chips = (title: Word, list: Chosen, choices: [value: string, name: string][]): Html =>
  html`<fieldset class="chooser"><legend>${label(title)}</legend>${choices.map(
    ([value, name]) =>
      html`<button aria-pressed="${String(STU[list].includes(value))}" ${tap('stuTog', list, value, self)}>${serverText(
        name,
      )}</button>`,
  )}</fieldset>`;

/**
 * With en and sw chosen, a tap on en leaves sw, and another tap puts en at the end. A new array is
 * made each time, so the earlier one stays unaltered. The chip itself is updated in place, without
 * drawing the tab again.
 */
export function stuTog(list: Chosen, value: string, chip: HTMLElement): void {
  const on = !STU[list].includes(value);
  STU[list] = on ? [...STU[list], value] : STU[list].filter(other => other !== value);
  chip.ariaPressed = String(on);
  markUnsent();
}

// ---- how guests reach it ----

const SOCIALS: [network: string, name: string][] = [
  ['instagram', 'Instagram'],
  ['tiktok', 'TikTok'],
  ['facebook', 'Facebook'],
  ['website', 'Website'],
];

function contacts({ phone, whatsapp, email, socials }: ProviderProfile): Html {
  // A WhatsApp number equal to the phone is shown as an empty field with the hint "same as phone".
  // profileFields and asSent in save.ts follow the same rule; if one of them differed, an
  // untouched field would no longer match what is saved.
  const own = whatsapp === phone ? '' : whatsapp;
  return html`<h3>Contacts</h3><div class="stu-2">${textField('phone', 'Phone', stuLocal(phone), {
    kind: 'phone',
    longest: 20,
  })}${textField('whatsapp', 'WhatsApp', stuLocal(own), {
    kind: 'phone',
    longest: 20,
    placeholder: html`same as phone`,
  })}</div>${textField('email', 'Email', email, { kind: 'email', longest: 160 })}<div class="stu-2">${SOCIALS.map(
    ([network, name]) =>
      textField(`socials.${network}`, html`${name}`, socials[network] ?? '', {
        placeholder: ['instagram', 'tiktok'].includes(network) ? html`@name` : undefined,
      }),
  )}</div>`;
}

export function profileFields(p: ProviderProfile): Record<string, unknown> {
  const [category, subcategory] = [
    fieldText('category', p.category),
    fieldText('subcategory', p.subcategory),
  ];
  // An empty description is sent as the subcategory, the reverse of ownKind: a kind equal to the
  // subcategory is shown as blank and goes back as it was. Category and subcategory travel
  // together, and only when there is a category. The saved socials are spread first, so that a
  // network outside SOCIALS is kept and not lost.
  return {
    name: fieldText('name', p.name),
    kind: fieldText('kind', ownKind(p)) || subcategory,
    ...(category && { category, subcategory }),
    tagline: fieldText('tagline', p.tagline),
    bio: fieldText('bio', p.bio),
    languages: STU.lang,
    amenities: STU.am,
    phone: fieldText('phone', stuLocal(p.phone)),
    whatsapp: fieldText('whatsapp', p.whatsapp === p.phone ? '' : stuLocal(p.whatsapp)),
    email: fieldText('email', p.email),
    socials: {
      ...p.socials,
      ...Object.fromEntries(
        SOCIALS.map(([network]) => [network, fieldText(`socials.${network}`, p.socials[network])]),
      ),
    },
  };
}

// ---- the writer ----

const writer = (): Html =>
  html`<section class="x-aside stu-w"><h3>✨ Write it for me</h3><p>Say it your way — Kiswahili or English. Check it, then save.</p><textarea name="note" rows="2" maxlength="${LETTERS.toWriter}" aria-label="A few words about your business" placeholder="Nina jiko la samaki Shela tangu 2015…" ${keeping(
    'note',
  )}>\n${shown('note', '')}</textarea><button class="btn gold" id="stuAi" ${tap(
    'stuAiProfile',
    self,
  )}>✨ Write my profile</button><p class="mut">${
    STU.ask.length > 0 && html`Guests may ask: ${joined(...STU.ask.map(serverText))}`
  }</p></section>`;

/**
 * Keeps the order of the first list and adds only what is new: en with sw, en gives en, sw.
 */
const union = (list: readonly string[], more: readonly string[]): string[] => [
  ...new Set([...list, ...more]),
];

/**
 * Asks the server for a draft from the note and fills the tab with it. Nothing is saved to the
 * profile here.
 */
export async function stuAiProfile(button: HTMLButtonElement): Promise<void> {
  const text = fieldText('note');
  // Ends before the button is touched, so it needs no restoring on this path.
  if (text.length < 10) return toast(html`Say a little more about your business`);
  const { slug } = STU.p!;
  button.disabled = true;
  draw(button, html`Writing…`);
  try {
    const draft = await api<ProfileDraft>('POST', ofBusiness(slug, 'provider/ai/profile'), { text });
    // What was written belongs to the business that it was asked for.
    if (STU.p?.slug !== slug) return;
    // Tagline and story replace whatever was typed there before.
    Object.assign(STU.typed, { tagline: draft.tagline, bio: draft.bio });
    // A description is taken from the draft only when the field is blank.
    if (!shown('kind', ownKind(STU.p))) STU.typed.kind = draft.kind;
    // Amenities and languages are only added to; the draft cannot switch off one that the person
    // chose.
    STU.am = union(STU.am, draft.amenities);
    STU.lang = union(STU.lang, draft.languages);
    STU.ask = draft.questions;
    toast(html`✨ Draft ready — check every word, then Save`);
  } catch (error) {
    tell(error);
  }
  // Runs after a draft and after a failure. Nothing above puts the button back from "Writing…", so
  // the tab has to be drawn anew in both cases.
  await run(call('stuAgain'));
  // Looks the button up again by its id, since the earlier element may have been replaced, and
  // gives it the focus without moving the page.
  $('stuAi')?.focus({ preventScroll: true });
}
