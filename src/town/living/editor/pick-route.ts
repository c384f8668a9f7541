/*
 * Lets the user set a figure's way by tapping points on the map, with the editor sheet closed
 * meanwhile. While QZV.picking is on, map taps go into AED.path and two more layers show the way.
 * Adding and undoing both end in drawWay, which keeps the draft, renders the map and updates the
 * status text. actorPickDone ends the mode and opens the editor again where it was scrolled.
 */
import './pick-route.css';
import { renderMap } from '../../../map/commit';
import { animateVB } from '../../../map/moving/transitions';
import type { MapLayer } from '../../../map/pins/overlay';
import type { MapPoint } from '../../../map/types';
import { llXY, metres, xyLL } from '../../../map/units';
import { fx, mk, vb } from '../../../map/view';
import { hideOverlay, overlayCloser, showOverlay } from '../../../shell/back/overlays';
import { after, around } from '../../../shell/hooks';
import { html } from '../../../shell/markup';
import { tap } from '../../../shell/operations-table';
import { $, draw, insert } from '../../../shell/page';
import { closeSheet, panelOf } from '../../../shell/sheets/sheets';
import { S } from '../../../shell/state';
import { hush, toast } from '../../../shell/toast';
import { go } from '../../../shell/views/views';
import { wpPoint } from '../model/route';
import { QZV } from '../state';
import { AED, phone } from './edit-copy';
import { actorEditor, actorRead, pointsText } from './editor';

/** The way of a figure is tapped on the map, point by point. */

/** From wider views than this nobody hits a lane, m. */
const FAR = 2500;
const VILLAGE: MapPoint = llXY(-2.2945, 40.9163);
const VILLAGE_W = 8;

/** How far the editor was scrolled. */
let scrolled = 0;

export function actorPickRoute(): void {
  actorRead();
  // Outside picking the tap goes on to next, so the hook may stay in place after Done.
  around('mapTap', 'actor path', (next, tapped) => (QZV.picking ? actorPickAdd(tapped.at) : next(tapped)));
  after('mapLayers', 'actor path', layers => (QZV.picking ? [...layers, ...wayLayers()] : layers));
  // Read before the sheet closes; actorPickDone puts it back.
  scrolled = panelOf('sheet')?.scrollTop ?? 0;
  closeSheet();
  if (S.tab !== 'ramani') go('ramani');
  QZV.picking = true;
  insert(
    $('frame')!,
    'prepend',
    html`<div id="actPick" role="group" aria-label="The way on the map"><div><button class="btn gold" ${tap(
      'actorPickDone',
    )}>✓ Done</button><button class="btn" ${tap('actorPickUndo')}>↶ Undo</button></div><p role="status"></p></div>`,
  );
  overlayCloser('actPick', actorPickDone);
  showOverlay('actPick');
  toast(html`Tap the map to add points · tap ✓ when done`, 6000);
  // A view wider than FAR moves to the first point of the way, or to VILLAGE while there is none.
  if (metres(vb[2]) > FAR) animateVB(mk(...(wayPoints()[0] ?? VILLAGE), VILLAGE_W), 600);
  drawWay();
}

/**
 * Seven decimals of a degree are about a centimetre; Number drops trailing zeros, so -2.29450004
 * becomes -2.2945.
 */
const seven = (degrees: number): number => Number(degrees.toFixed(7));

/** A tap on the map is the next point. */
function actorPickAdd(at: Readonly<MapPoint>): true {
  const [lat, lng] = xyLL(at);
  AED.path = [...AED.path, [seven(lat), seven(lng)]];
  drawWay();
  return true;
}

export function actorPickUndo(): void {
  // With no points left this gives an empty path again, so one Undo too many does no harm.
  AED.path = AED.path.slice(0, -1);
  drawWay();
}

/** Ends the picking where it began. */
export function actorPickDone(): void {
  // The flag is cleared before the overlay is hidden, so a second call, for example through the
  // overlay's closer, ends here.
  if (!QZV.picking) return;
  QZV.picking = false;
  hush();
  hideOverlay('actPick');
  $('actPick')?.remove();
  renderMap();
  actorEditor();
  panelOf('sheet')!.scrollTop = scrolled;
}

// ---- the way so far ----

function drawWay(): void {
  phone.keep(AED);
  renderMap();
  draw(document.querySelector('#actPick p'), pointsText(AED));
}

const wayPoints = (): MapPoint[] => AED.path.map(wpPoint).filter(point => point !== undefined);

function wayLayers(): MapLayer[] {
  const points = wayPoints();
  // The first point moves the pen and later ones draw lines: three points give M, L, L. A single
  // point has a pin but no line.
  const way = points.map(([x, y], i) => `${i ? 'L' : 'M'}${fx(x)} ${fx(y)}`).join('');
  return [
    { name: 'actor path', art: points.length > 1 ? html`<path class="ap-way" d="${way}"/>` : undefined },
    {
      name: 'actor path points',
      pins: points.map((at, i) => ({
        kind: 'waypoint',
        id: String(i),
        at,
        art: html`<circle class="ap-dot" r="7"/><text class="ap-n" y="3.2">${i + 1}</text>`,
      })),
    },
  ];
}
