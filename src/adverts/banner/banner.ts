import './banner.css';
import { now } from '../../shell/clock';
import { type Html, html, nothing } from '../../shell/markup';
import { k22Calm } from '../../shell/motion';
import { draw } from '../../shell/page';
import { saverOn } from '../../shell/storage/data-saver';
import { connection, QZVid } from '../../shell/storage/light-copies';
import { grouped } from '../../shell/text/text';
import type { Word } from '../../words';
import { COLOUR, SCENE_KEYS } from '../kinds';
import type { Advert, Movement, Scene } from '../types';
import { sceneOf } from './scenes';

/** An advert as a small moving banner: a drawn scene, a photo that pans, a silent film, or an offer that counts up. */

export const STYLES: Record<Movement, Word> = {
  scene: 'A moving scene',
  photo: 'Your photo in motion',
  video: 'A short video loop',
  offer: 'An offer that counts up',
};

export const SCENES: Record<Scene, Word> = {
  dhow: 'Dhow sailing',
  boat: 'Boat at the jetty',
  food: 'Steam off a plate',
  palms: 'Palms in the wind',
  stay: 'House at dusk',
  shop: 'Market stall',
  plane: 'Plane coming in',
  fish: 'Fish under the boat',
  lantern: 'Festival lanterns',
};

/** What an advert's words speak of; the first row that fits counts. */
const SPEAKS: [RegExp, Scene][] = [
  [/sunset|dhow|sail/, 'dhow'],
  [/fish|catch|kilo/, 'fish'],
  [/festival|maulidi|eid|event|ticket|taarab/, 'lantern'],
  [/airport|flight|fly/, 'plane'],
  [/boat|taxi|jetty/, 'boat'],
  [/eat|food|dinner|lunch|breakfast|restaurant|caf[ée]/, 'food'],
  [/room|stay|house|hotel|night/, 'stay'],
  [/shop|buy|market|advertis/, 'shop'],
];

/** The scene that fits an advert's words. */
export function guess({ t, s = '' }: Advert): Scene {
  const words = `${t} ${s}`.toLowerCase();
  return SPEAKS.find(([pieces]) => pieces.test(words))?.[1] ?? 'palms';
}

const OFFER = /\d ?%|save|off\b/i;

/** Whether films may play by themselves. */
const maySeeFilms = (): boolean => !saverOn() && !/[23]g/.test(connection?.effectiveType ?? '') && !k22Calm();

/** How it moves on this phone. */
export function styleOf({ t, anim, img, clip }: Advert): Movement {
  const wanted = anim || (img ? 'photo' : OFFER.test(t) ? 'offer' : 'scene');
  if (wanted === 'video' && clip && maySeeFilms()) return 'video';
  if (wanted === 'offer') return 'offer';
  return img && wanted !== 'scene' ? 'photo' : 'scene';
}

const film = ({ img, clip = '' }: Advert): Html =>
  html`<video src="${QZVid(clip)}" ${img && html`poster="${img}"`} muted loop playsinline autoplay preload="metadata"></video>`;

/** The film, the photo or the scene of an advert, to fill a box. */
const background = (advert: Advert, style: Movement, scene: Scene): Html => {
  if (style === 'video') return film(advert);
  // The offer of a listing counts up over its photo.
  if (style === 'photo' || (style === 'offer' && advert.img && !advert.scene))
    return html`<img class="kad-ph" src="${advert.img}" alt="" data-lost="remove">`;
  return sceneOf(scene);
};

const NUMBER = /\d[\d,]*/;

/** The first number of an offer counts up. */
function headline(t: string, style: Movement): Html {
  const number = style === 'offer' ? NUMBER.exec(t) : null;
  if (!number) return html`${t}`;
  const [digits] = number;
  return html`${t.slice(0, number.index)}<i class="kad-n" data-n="${digits}">${digits}</i>${t.slice(number.index + digits.length)}`;
}

const colours = ({ c1 = '', c2 = '' }: Advert): Html =>
  COLOUR.test(c1) ? html`style="--ad-1:${c1};--ad-2:${COLOUR.test(c2) ? c2 : c1}"` : nothing;

/** The banner; its words come in from the right, or from the left when somebody goes back. */
export function banner(advert: Advert, back = false): Html {
  const style = styleOf(advert);
  const scene = SCENE_KEYS.find(key => key === advert.scene) ?? guess(advert);
  const drawn = (style === 'scene' || style === 'offer') && `sc-${scene}`;
  return html`<span class="kad kad-${style} ${drawn} ${back && 'kad-back'}" ${colours(advert)}><span class="kad-bg">${background(
    advert,
    style,
    scene,
  )}</span><span class="kad-tx"><span><b>${headline(advert.t, style)}</b>${
    advert.s && html`<small>${advert.s}</small>`
  }</span></span>${advert.paid && html`<span class="kad-tag">Ad</span>`}</span>`;
}

/** Puts a banner into its place and lets it count. */
export function mount(place: HTMLElement, advert: Advert, back = false): void {
  draw(place, banner(advert, back));
  const number = place.querySelector<HTMLElement>('.kad-n');
  if (number && !k22Calm()) countUp(number);
}

const COUNTS = 900;

function countUp(place: HTMLElement): void {
  const { n = '' } = place.dataset;
  const target = Number(n.replaceAll(',', ''));
  if (!target) return;
  const start = now();
  const frame = (): void => {
    if (!place.isConnected) return;
    const left = Math.max(0, 1 - (now() - start) / COUNTS);
    const reached = Math.round(target * (1 - left ** 3));
    place.textContent = n.includes(',') ? grouped(reached) : String(reached);
    if (left) requestAnimationFrame(frame);
  };
  requestAnimationFrame(frame);
}
