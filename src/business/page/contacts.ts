import { act, actRow } from '../../places/card/place-head';
import { ki } from '../../shell/icons/icons';
import { type Html, html } from '../../shell/markup';
import { call, tap } from '../../shell/operations-table';
import type { BizProfile } from './types';

/** How a business is reached: only what it gave for guests. */

/** Under what the pages of a network stand. */
const PAGES: Record<string, string> = {
  instagram: 'www.instagram.com/',
  tiktok: 'www.tiktok.com/@',
  facebook: 'www.facebook.com/',
  youtube: 'www.youtube.com/@',
  x: 'x.com/',
};

/** People type addresses without their beginning, and in the networks only their name. */
export function web(typed: string, network = ''): string {
  const isName = network in PAGES && !/\/|\.com\b/i.test(typed);
  const address = isName ? PAGES[network] + typed.replace('@', '') : typed;
  return /^https?:\/\//i.test(address) ? address : `https://${address}`;
}

const ONLINE = ['website', 'instagram', 'tiktok', 'facebook'];
const MORE = ['youtube', 'x'];
/** Networks are called the same everywhere. */
const NETWORK: Record<string, [icon: string, name: string]> = {
  instagram: ['camera', 'Instagram'],
  tiktok: ['play', 'TikTok'],
  facebook: ['people', 'Facebook'],
  youtube: ['play', 'YouTube'],
  x: ['chat', 'X'],
};

export function contacts({ slug, name, phone, whatsapp, email, socials = {}, lat }: BizProfile): Html {
  const links = (list: readonly string[]): Html[] =>
    list.flatMap(network => {
      const [icon, name] = NETWORK[network] ?? ['globe', html`Website`];
      return socials[network]
        ? act(ki(icon), html`${name}`, tap('openExt', web(socials[network], network)))
        : [];
    });
  const whatsApp = whatsapp || phone;
  const own = [
    phone && act(ki('call'), html`Call`, tap('openExt', `tel:+${phone}`)),
    whatsApp &&
      act(ki('chat'), html`WhatsApp`, tap(call('shopChat', slug), call('waTo', whatsApp, `Hello ${name}, `))),
    email && act(ki('mail'), html`Email`, tap('openExt', `mailto:${email}`)),
    ...links(ONLINE),
    lat != null && act(ki('pin'), html`On the map`, tap('v34OnMap', slug)),
  ].filter(Boolean);
  if (!own.length) return html``;
  const donate = socials.donate && act(ki('heart'), html`Donate`, tap('openExt', web(socials.donate)));
  return actRow(donate, donate && links(MORE), own, !donate && links(MORE));
}

/** What guests need to know when nobody runs the business in the app. */
export const unclaimed = ({ name, claimed, source }: BizProfile): Html | false =>
  claimed === false &&
  html`<p class="bz-note">${html`${name} does not use this app yet: an answer may take longer.`}${
    source !== 'owner-agreed' &&
    html` These details come from their own public pages. <button class="link" ${tap('claimSheet')}>Is this your business?</button>`
  }</p>`;
