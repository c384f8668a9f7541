/*
 * Starts a new placing of the record in the open form: a street gets a new line, a record with a
 * ring its corners again, and one without a ring a single tap, after which the form opens anew.
 */
import { html } from '../../shell/markup';
import { closeSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { redrawSurvey } from './bar';
import { drawnOff, once, svyOutline } from './capture';
import { SVF } from './draft';
import { formAnew, svyKeep } from './form';
import { v347LineNew } from './lanes';
import { SVY } from './state';

/** Places the record of the open form again. */
export function svyMove(): void {
  svyKeep();
  closeSheet();
  const { kind, ring = [] } = SVF;
  if (kind === 'street') return v347LineNew(false, SVF);
  if (!ring.length) {
    Object.assign(SVY, { mode: 'point', editing: SVF });
    redrawSurvey();
    toast(html`👆 Tap the right spot`, 2500);
    return once(([lat, lng]) => {
      drawnOff();
      // A tapped place has no measured accuracy, so the old one must not stay with it.
      Object.assign(SVF, { lat, lng, acc_m: null });
      formAnew();
    });
  }
  // A stored ring holds no accuracies, so each corner starts with null.
  svyOutline(ring.map(([lat, lng]) => [lat, lng, null]));
  SVY.editing = SVF;
  toast(html`Walk or tap the corners again, then Done`, 3500);
}
