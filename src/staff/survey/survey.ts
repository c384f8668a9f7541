import '../foot-bar.css';
import './survey.css';
import { renderMap } from '../../map/commit';
import { drawGps } from '../../map/gps/gps-dot';
import { animateVB } from '../../map/moving/transitions';
import { llXY, M_PER_UNIT, xyLL } from '../../map/units';
import { mk, vb } from '../../map/view';
import { svyCan } from '../../server/account/rights';
import { SV } from '../../server/state';
import { hideOverlay, overlayCloser, showOverlay } from '../../shell/back/overlays';
import { after, around } from '../../shell/hooks';
import { html } from '../../shell/markup';
import { $, insert } from '../../shell/page';
import { closeSheet } from '../../shell/sheets/sheets';
import { S } from '../../shell/state';
import { toast, xOffline } from '../../shell/toast';
import { go } from '../../shell/views/views';
import { redrawSurvey, say, svyBar } from './bar';
import { drawnOff } from './capture';
import { leftOpen } from './draft';
import { svyForm } from './form';
import { onFix, svyGps } from './gps';
import { v347LineOff } from './lanes';
import { recordTaps, withSurvey } from './layer';
import { keepSending, onSurvey, svyLoad } from './queue';
import { type SurveyFix, SVY, seven } from './state';

/** Survey mode: an admin walks the town with a phone and writes down what the map lacks. */

let ready = false;

/** What survey mode adds to the map; none of it does anything while the mode is off. */
function prepare(): void {
  if (ready) return;
  ready = true;
  recordTaps();
  after('mapLayers', 'survey', withSurvey);
  around('mapTap', 'survey point', (next, tapped) => {
    if (!SVY.on || !SVY.tap) return next(tapped);
    const [lat, lng] = xyLL(tapped.at).map(seven) as [number, number];
    SVY.tap([lat, lng]);
    return true;
  });
  // Two blue dots would be one too many.
  around('drawGps', 'survey', next => (SVY.on && SVY.fix ? $('gpsLayer')?.replaceChildren() : next()));
  onFix(moved);
  onSurvey(() => SVY.on && redrawSurvey());
}

const at = (metres: number): number => metres / M_PER_UNIT;
const VILLAGE = llXY(-2.2945, 40.9148);

export function svyStart(): void {
  if (!SV.on) return void xOffline();
  if (!svyCan()) return toast(html`The map survey is for Marhalo Zandrel admins`);
  prepare();
  SVY.on = true;
  closeSheet();
  if (S.tab !== 'ramani') go('ramani');
  if (!$('svyBar'))
    insert(
      $('frame')!,
      'append',
      html`<section id="svyBar" class="foot-bar" aria-label="Map survey"></section>`,
    );
  overlayCloser('svyBar', back);
  showOverlay('svyBar');
  svyGps(true);
  void svyLoad();
  void keepSending();
  if (SVY.fix) animateVB(mk(...llXY(SVY.fix.lat, SVY.fix.lng), at(90)), 500);
  else if (vb[2] > at(400)) animateVB(mk(...VILLAGE, at(250)), 500);
  redrawSurvey();
  const left = leftOpen();
  if (left) svyForm(left);
}

/** Back leaves what is being drawn first, and only then the survey. */
const back = (): void => (SVY.mode ? v347LineOff() : svyStop());

export function svyStop(): void {
  // A record that is placed again is not lost with the bar.
  if (SVY.editing) return v347LineOff();
  SVY.on = false;
  SVY.sel = '';
  svyGps(false);
  say();
  drawnOff();
  hideOverlay('svyBar');
  $('svyBar')?.remove();
  drawGps();
}

export function svyMore(): void {
  SVY.more = !SVY.more;
  svyBar();
}

export function svyFollow(): void {
  SVY.follow = !SVY.follow;
}

/** The surveyor has moved: the map keeps them above the bar. */
function moved(fix?: SurveyFix): void {
  if (!SVY.on) return;
  if (fix && SVY.follow) {
    const [x, y] = llXY(fix.lat, fix.lng);
    const [left, top, w, h] = vb;
    const [across, down] = [(x - left) / w, (y - top) / h];
    if (across < 0.2 || across > 0.8 || down < 0.2 || down > 0.7) animateVB(mk(x, y + 0.15 * h, w), 400);
  }
  svyBar();
  renderMap();
}
