/*
 * Draws the nine scenes that stand behind an advert's words, each as SVG markup built from paths
 * and from figures of the map. sceneOf looks the scene up in DRAWN, calls its function and wraps
 * the result in one svg. Inside a scene, put sets the size and place of a figure and part wraps
 * what moves in a group with a class. Later shapes cover earlier ones, so the order within each
 * template is part of the picture.
 */
import { type Html, html } from '../../shell/markup';
import { ANIMALS } from '../../town/living/art/animals';
import { BOATS } from '../../town/living/art/boats';
import { THINGS } from '../../town/living/art/things';
import type { Scene } from '../types';

/**
 * The drawn backgrounds of banners, 240 × 48 units, with the figures of the map. A strip shows the middle of their height, a
 * wide box their right third: what counts stands around (196, 26).
 */

/** A figure of the map, so many times smaller, its feet or its water line at a point. */
const put = (x: number, y: number, scale: number, figure: Html): Html =>
  html`<g transform="translate(${x} ${y}) scale(${scale})">${figure}</g>`;

/** What moves by itself, by the names of `banner.css`. */
const part = (name: string, ...drawn: Html[]): Html => html`<g class="${name}">${drawn}</g>`;

/**
 * Both figures are made once, when the module loads, and shared by several scenes; put gives each
 * use its own size.
 */
const dhow = BOATS.dhow.still(true);
const palm = THINGS.palm!.still(false);

/**
 * One arch of 10 units, then t repeats it with the control point mirrored, so crests and troughs
 * alternate. It starts 50 units left of the point where it is used: the bands of waves begin at x
 * -50 and -46.
 */
const WAVES =
  'm-50 0q5-2.2 10 0t10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0 10 0';

/** Two bands of small waves, the nearer one stronger. */
const waves = (y: number): Html =>
  html`<g fill="none" stroke="#fff" stroke-linecap="round"><g class="ad-far"><path stroke-width=".7" opacity=".28" d="M0 ${y}${WAVES}"/></g><g class="ad-near"><path stroke-width=".9" opacity=".5" d="M4 ${y + 4.5}${WAVES}"/></g></g>`;

/**
 * The sun reaches down to y 43 and the sea, drawn after it, hides all below 36. Sailing and
 * bobbing sit on two groups around the one from put: a CSS transform on the same element would
 * replace the other movement or the transform attribute.
 */
const sunset = (): Html =>
  html`<circle class="ad-glow" cx="196" cy="30" r="18" fill="#ffe0a0" opacity=".3"/><circle class="ad-glow" cx="196" cy="30" r="13" fill="#ffd27a"/><path fill="#6d3a4c" d="M0 36H240V48H0z"/><path fill="none" stroke="#ffcf87" stroke-width=".8" stroke-linecap="round" opacity=".8" d="M187 38h18M190 41h13M186 44h9M199 44h8"/>${waves(38.5)}${part('ad-sails', part('ad-bobs', put(0, 39, 0.32, dhow)))}`;

/**
 * The flag and the boat share one group and rock together. The pole is drawn before the boat,
 * whose hull can cover its foot, and the jetty comes last to stand in front. The water itself has
 * no fill, so what lies behind the svg shows between the waves.
 */
const jetty = (): Html =>
  html`<path fill="#8fd0e0" d="M0 0H240V16H0z"/><path fill="#3d7f5a" d="M60 16q8-3 18-2t20-1 22 0 24-1 22 2 26-1 48 1v4H60z"/>${waves(25)}${part(
    'ad-rocks',
    html`<path stroke="#555" stroke-width=".7" d="M163 30V11"/><path fill="#f2c53d" d="M163 11l9 2.6-9 2.8z"/>`,
    put(172, 35, 0.32, BOATS.speedboat.still(true)),
  )}<g stroke="#5f3c1c" stroke-width=".6"><path fill="#7a5230" d="M202 31h3v17h-3zM219 31h3v17h-3zM235 31h3v17h-3z"/><path fill="#b98a55" d="M196 28H240v4.4H196z"/></g><path stroke="#8d6236" stroke-width=".5" d="M203 28v4M210 28v4M217 28v4M224 28v4M231 28v4"/>`;

/**
 * Rises from y 24 to 8 in two bends of 8 units, the second mirrored.
 */
const curl = (x: number): Html => html`<path class="ad-steam" d="M${x} 24q-4-4 0-8t0-8"/>`;

/**
 * The whole plate is shifted by (2, -4), its steam too: the curl at 182 really rises at x 184,
 * from y 20 to 4.
 */
const plate = (): Html =>
  html`<path fill="#7d3522" d="M0 27H240V48H0z"/><path stroke="#5a2115" stroke-width=".6" d="M0 27H240M0 34H240M0 42H240"/><g transform="translate(2 -4)"><ellipse cx="191" cy="40.5" rx="34" ry="6" fill="#2e0f08" opacity=".45"/><ellipse cx="190" cy="36" rx="33" ry="8.4" fill="#fdf8ec" stroke="#d8cfb8" stroke-width=".7"/><ellipse cx="190" cy="34.6" rx="25" ry="5.6" fill="#efe5cf"/><path fill="#f7d774" d="M168 34q3-9 12-9t11 9q-11 3-23 0z"/><path fill="none" stroke="#e0a92f" stroke-width=".8" stroke-linecap="round" d="M173 31h1.6M178 28.6h1.6M182 31.6h1.6M176 33h1.6"/><path fill="#c4622d" stroke="#8a3d18" stroke-width=".6" stroke-linejoin="round" d="M181 33.5Q188 25 199 27.4 205 29 208 31.6L214 27.6 212.6 33 215 37.4 208 34.6Q192 39.6 181 33.5z"/><path fill="none" stroke="#7a3212" stroke-width=".8" stroke-linecap="round" d="M192 28.6l3 6M197 28.2l3 6M202 29.4l2 4.4"/><circle cx="185.6" cy="32" r=".9" fill="#2b1c10"/><path fill="#4f8a4a" d="M167 35.6q2-4 6-2.6 1 3-2 4.4zM211 37q0-3.6 3.6-4 1.8 2.6-.6 5z"/><path fill="#d9e36a" stroke="#7fa13a" stroke-width=".7" d="M176 38.4a5 5 0 0 1 9.4-1q-4.6 2.6-9.4 1z"/><g fill="none" stroke="#fff" stroke-width="1.5" stroke-linecap="round">${[182, 191, 200].map(curl)}</g></g>`;

/**
 * The dhow at 0.07 of its size looks far away, just under the horizon at y 28. The second palm has
 * the class "later" as well, so that the two can sway out of step.
 */
const beach = (): Html =>
  html`<circle cx="211" cy="15" r="8" fill="#fdf0c4"/><path fill="#2b86ad" d="M0 28H240V48H0z"/>${put(176, 29, 0.07, dhow)}<path fill="none" stroke="#fff" stroke-width=".7" stroke-linecap="round" opacity=".6" d="M150 32h12M170 34h16M206 31h12M120 33h14"/><path fill="#f0dcae" d="M92 48q40-10 82-11t66 1v10z"/><path fill="none" stroke="#fff" stroke-width="1" opacity=".8" d="M92 48q40-10 82-11t66 1"/>${part('ad-sways', put(196, 44, 0.35, palm))}${part('ad-sways later', put(224, 46, 0.38, palm))}`;

/**
 * The point given is the centre; the four tips reach 2.2 units from it. The number becomes a
 * class, by which each star can have its own timing.
 */
const star = (x: number, y: number, i: number): Html =>
  html`<path class="ad-star s${i}" fill="#fff2c4" d="M${x} ${y - 2.2}l.6 1.6 1.6.6-1.6.6-.6 1.6-.6-1.6-1.6-.6 1.6-.6z"/>`;

/**
 * The point given is the lower left corner. A window is 4.8 wide and about 6.1 high with its arch,
 * so the one at (181.5, 35) ends at x 186.3. In this module the name hides the browser's global
 * window.
 */
const window = (x: number, y: number, i: number): Html =>
  html`<path class="ad-lit s${i}" fill="#ffc765" stroke="#8d6236" stroke-width=".5" d="M${x} ${y}v-4.6q2.4-3 4.8 0V${y}z"/>`;

/**
 * The moon is a light disc partly covered by a dark one, whose colour has to match the night sky
 * behind the svg, or the second disc shows. The palm comes before the walls and stands behind
 * them; the windows come last, on top.
 */
const house = (): Html =>
  html`<circle cx="150" cy="13" r="6" fill="#f6edcf"/><circle cx="153" cy="11.4" r="5.4" fill="#1b2a4a"/>${[
    star(166, 8, 0),
    star(180, 13, 1),
    star(232, 9, 2),
    star(136, 23, 3),
  ]}<path fill="#121d36" d="M0 43h240v5H0z"/>${put(167, 45, 0.33, palm)}<g stroke="#b9a98a" stroke-width=".6"><path fill="#e9dfc9" d="M178 44V23h24v21z"/><path fill="#d9ccb0" d="M202 44V28h17v16z"/><path fill="#f2ead8" d="M219 44V19h18v25z"/></g><path fill="#b58a4c" stroke="#7d5a2c" stroke-width=".6" stroke-linejoin="round" d="M174.6 24L182 13.600H198L205.4 24z"/><path stroke="#8f6a36" stroke-width=".5" d="M181 17.500h18M178.5 20.700h23"/><path fill="#f2ead8" d="M219 19v-2.400h2.600V19zM224 19v-2.400h2.600V19zM229 19v-2.400h2.600V19zM234.4 19v-2.400h2.600V19z"/><path fill="#6b4423" stroke="#3f2714" stroke-width=".6" d="M206.5 44V35q4-4.6 8 0v9z"/><path stroke="#d9a441" stroke-width=".6" d="M210.5 33.500V44M207 38.200h7"/>${[
    window(181.5, 35, 0),
    window(193, 35, 1),
    window(222, 32, 2),
    window(229.5, 32, 3),
  ]}`;

/**
 * One heap for each colour. A fifth would begin at x 230, beyond the post at 226.
 */
const FRUIT = ['#f9c200', '#e67e22', '#2ead4b', '#c1272d'];

/**
 * Heap i lies 14 units further right than the one before: the last has its fruit at 216 and 221.
 * The ledge is drawn after them and hides their lower edge. The awning has five panels of 14.4
 * units, from 160 to 232; even ones are red, so both ends are red.
 */
const stall = (): Html =>
  html`<path fill="#0a5252" d="M0 43H240V48H0z"/><g stroke="#6b4423" stroke-width="1.6" stroke-linecap="round"><path d="M166 14V42M226 14V42"/></g><path fill="#2b1a10" opacity=".35" d="M167 15H225V33H167z"/><g fill="none" stroke-width="3.6"><path stroke="#2b5da0" d="M174 14v11"/><path stroke="#e9b21a" d="M180 14v8.5"/><path stroke="#c1272d" d="M186 14v12"/></g><path fill="#a06c36" stroke="#7f5328" stroke-width=".6" d="M163 33H229V44H163z"/><path stroke="#7f5328" stroke-width=".5" d="M163 37H229M163 40.500H229"/>${FRUIT.map(
    (colour, i) =>
      html`<g fill="${colour}" stroke="#2b1a10" stroke-opacity=".25" stroke-width=".5"><circle cx="${174 + 14 * i}" cy="30" r="3"/><circle cx="${179 + 14 * i}" cy="30" r="3"/><circle cx="${176.5 + 14 * i}" cy="26" r="3"/></g>`,
  )}<path fill="#bd8748" stroke="#7f5328" stroke-width=".6" d="M161 31.500H231V34.500H161z"/><g class="ad-awning" stroke="#7d1a1e" stroke-opacity=".5" stroke-width=".4">${[
    0, 1, 2, 3, 4,
  ].map(
    i =>
      html`<path fill="${i % 2 ? '#fdf3dc' : '#c1272d'}" d="M${160 + 14.4 * i} 8h14.400v9q-7.2 5-14.4 0z"/>`,
  )}</g><path fill="#8a1f24" d="M159 5.500H233V8.500H159z"/>`;

/**
 * The point given is the left end of the flat base, which is 18 units long; the cloud rises 13
 * above it.
 */
const cloud = (x: number, y: number): Html =>
  html`<path fill="#fff" opacity=".9" d="M${x} ${y}q-5 0-5-4t5-4q1-5 7-5t8 4q6-1 7 4t-4 5z"/>`;

/**
 * Drawn around its own origin with the nose to the right, so that a rotation tilts it about its
 * body.
 */
const plane = (): Html =>
  html`<path fill="#f4efe2" stroke="#8c99a6" stroke-width=".6" stroke-linejoin="round" d="M-19-7L-14-7.4-9-1.6 10-2.400Q18-2 20 1.4 18 4 10 4.200L-12 4Q-17 3.6-18 0z"/><path fill="#2b5da0" d="M-17.6 1.600L19.4 2.400Q17 4.2 10 4.200L-12 4Q-16.6 3.6-17.6 1.600z"/><path fill="#c1272d" d="M-19-7L-14-7.4-10.4-3.2-17.4-2.600z"/><path fill="#dbe2e8" stroke="#8c99a6" stroke-width=".6" stroke-linejoin="round" d="M1 1.600H8L-3 10H-7z"/><path stroke="#3f5d78" stroke-width="1.3" stroke-linecap="round" d="M-7 .2h0M-3.4 0h0M.2-.2h0M3.8-.4h0M7.4-.5h0"/><path fill="#8fb4cf" d="M12.6-1.700Q16-1.3 17.6.2L13 0z"/>`;

/**
 * The plane is placed by no put: without the movement of ad-flies it would stand at the corner (0,
 * 0). Its tilt of -8 degrees lifts the nose and sits on an inner group, where that movement can't
 * replace it. The three palms are tiny, as the island is far off.
 */
const landing = (): Html =>
  html`${part('ad-drifts', cloud(150, 20))}${part('ad-drifts later', cloud(206, 28))}<path fill="#2b86ad" d="M0 41H240V48H0z"/><path fill="#4f8a4a" d="M150 48q16-12 40-11t50 5v6z"/><path fill="#5c9a55" d="M186 48q20-9 54-7v7z"/>${put(222, 43, 0.14, palm)}${put(230, 44, 0.17, palm)}${put(212, 42, 0.12, palm)}${part('ad-flies', html`<g transform="rotate(-8)">${plane()}</g>`)}`;

/** It swims to the left. */
const fish = (y: number, scale: number): Html =>
  html`<g transform="translate(0 ${y}) scale(${-scale} ${scale})">${ANIMALS.fish.still(true)}</g>`;

/**
 * The dhow's water line is at 12.5, where the sea begins. The sea is drawn over it at 0.93
 * opacity, so what lies below the line shows only faintly. Both fish start from x 0 and leave
 * their way across to ad-swims; the smaller one is "later".
 */
const reef = (): Html =>
  html`<path fill="#bfe3ee" d="M0 0H240V12H0z"/>${put(206, 12.5, 0.3, dhow)}<path fill="#0f5e86" d="M0 12.500q6-1.6 12 0t12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0V48H0z" opacity=".93"/><path fill="none" stroke="#e6f6fa" stroke-width=".8" opacity=".8" d="M0 12.500q6-1.6 12 0t12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0 12 0"/><path fill="#fff" opacity=".07" d="M170 13l-26 35h18l20-35zM214 13l-16 35h14l10-35z"/><path fill="#c9b27c" d="M120 48q30-6 60-4t60-2v6z"/><g fill="none" stroke-linecap="round"><path stroke="#e2725b" stroke-width="1.8" d="M168 45v-6M168 42l-3.6-3M168 41l3.6-3.6"/><path stroke="#e9b21a" stroke-width="1.6" d="M226 44v-5M226 42l3-3M226 41.500l-3-2.6"/><path stroke="#4f8a4a" stroke-width="1.4" d="M180 45q-2-4 0-7M183 45q2-3 .6-6"/></g>${part('ad-swims', fish(25, 0.3))}${part('ad-swims later', fish(36, 0.22))}<g fill="none" stroke="#fff" stroke-width=".6"><circle class="ad-bubble" cx="188" cy="40" r="1.6"/><circle class="ad-bubble later" cx="193" cy="42" r="1.1"/></g>`;

/**
 * The point given is where the cord is tied, and it is also the transform origin, so the lantern
 * swings from there and not about its middle. Hung at y 9, its body reaches from 15.6 to 26.6. The
 * last argument is an extra class for the timing and may be empty.
 */
const lantern = (x: number, y: number, colour: string, when: string): Html =>
  html`<g class="ad-swings ${when}" style="transform-origin:${x}px ${y}px"><path stroke="#e9d9a8" stroke-width=".5" d="M${x} ${y}v5"/><circle cx="${x}" cy="${y + 12}" r="11" fill="${colour}" opacity=".16"/><path fill="#6b4423" d="M${x - 3} ${y + 5}h6v1.600h-6zM${x - 3} ${y + 17.5}h6v1.600h-6z"/><path fill="${colour}" stroke="#4b2a18" stroke-opacity=".5" stroke-width=".5" d="M${x - 3} ${y + 6.6}h6q4.6 5.4 0 11h-6q-4.6-5.6 0-11z"/><path fill="none" stroke="#fff" stroke-opacity=".5" stroke-width=".7" d="M${x - 1.5} ${y + 7.5}q-2 4.6 0 9.200M${x + 1.5} ${y + 7.5}q2 4.6 0 9.2"/></g>`;

/**
 * The lanterns' points are written by hand to lie close to the long cord, which sags to 9.5 at x
 * 180; whoever changes the curve has to move them too.
 */
const festival = (): Html =>
  html`<path fill="#28174a" d="M118 48V39h12v-5h10v4h12v-6h9v4h10v-9q2-4 4 0v9h12v-4h12v5h11v-7h12v5h10v-3h8v16z"/><path stroke="#ffc765" stroke-width="1.2" stroke-linecap="round" opacity=".8" d="M134 39v1M157 37v1M186 41v1M205 38v1M216 35v1M226 40v1"/><path fill="none" stroke="#e9d9a8" stroke-width=".7" d="M118 4Q150 12 180 9.500T240 4"/>${[
    lantern(162, 9.5, '#f2c53d', ''),
    lantern(190, 9, '#e2725b', 'later'),
    lantern(216, 7, '#5cc4c0', 'last'),
  ]}${[star(176, 21, 0), star(204, 25, 1), star(230, 19, 2)]}`;

/**
 * Holds functions, so only the scene that is asked for is built. The Record type demands a row for
 * every Scene, and a new one won't compile until it is drawn.
 */
const DRAWN: Record<Scene, () => Html> = {
  dhow: sunset,
  boat: jetty,
  food: plate,
  palms: beach,
  stay: house,
  shop: stall,
  plane: landing,
  fish: reef,
  lantern: festival,
};

/**
 * The drawing fills its box and is cut at the left, or equally above and below. A box of 480 × 48
 * doubles it and shows only y 12 to 36; one of 120 × 96 doubles it too and shows x 180 to 240.
 */
export const sceneOf = (scene: Scene): Html =>
  html`<svg viewBox="0 0 240 48" preserveAspectRatio="xMaxYMid slice" aria-hidden="true">${DRAWN[scene]()}</svg>`;
