/*
 * Derives a morning and an afternoon sea from one wind forecast, and carries a breakdown call from
 * the asking to its end. The asking checks the phone number and the consent first, then looks for
 * mechanics, and then hands one message for them all to callForHelp. The code in the answer is the
 * key with which the later requests read the call or take it back. Asking and reading both go
 * through answerOf, so they word the same state alike.
 */
import type { MechanicCall, SeaToday } from '../../../src/conditions/help/types';
import { townDay } from '../../../src/shell/calendar/dates';
import { phoneNumber } from '../../../src/shell/text/phone';
import { joined } from '../../../src/shell/text/text';
import { KNOT } from '../../../src/town/boats/fares';
import { type Routes, refuse } from '../../asking/ask';
import { text } from '../../asking/fields';
import { mechanicsFor } from '../../hire/call-outs';
import {
  callForHelp,
  callTakenBack,
  callWith,
  type HelpCall,
  placeIn,
  placeText,
  tappedText,
} from '../../me/notes/help-calls';
import { weatherOn } from '../../town/conditions/forecast';

/** The sea for whoever goes out today, and help for a boat that does not come back by itself. */

/** The wind rises with the sun. */
const MORNING = 0.7;
const GUSTS = 1.4;

export const seaTodayRoutes: Routes = {
  'GET sea/today': ({ town }): SeaToday => {
    const wind = weatherOn(town, townDay()).wind / KNOT;
    // The gusts build on these rounded figures: 20 knots give 14 in the morning with gusts of 20,
    // and 20 in the afternoon with gusts of 28.
    const [morning_wind, afternoon_wind] = [Math.round(wind * MORNING), Math.round(wind)];
    return {
      morning_wind,
      morning_gust: Math.round(morning_wind * GUSTS),
      afternoon_wind,
      afternoon_gust: Math.round(afternoon_wind * GUSTS),
      waves_m: Math.round(wind * 0.6) / 10,
    };
  },
  'POST sos/mechanic': (ask): MechanicCall => {
    const { town, body, person } = ask;
    const phone = phoneNumber(text(body, 'phone')) || refuse(400, 'Type the number that they can call');
    if (body.share !== 1) refuse(400, 'Tick that mechanics may see your number');
    const [engine, problem] = [text(body, 'engine'), text(body, 'problem')];
    // A latitude of 0 is still a position; a missing one leaves the place out and does not stop
    // the call.
    const place = body.lat == null ? '' : placeText(placeIn(body));
    const mechanics = mechanicsFor(town, person?.id);
    if (!mechanics.length)
      return refuse(
        409,
        'In this practice town no mechanic has a phone, so nobody was called. In danger call 999.',
      );
    const about = joined(engine, problem, place, tappedText(body));
    const call = callForHelp(
      town,
      mechanics.map(id => ({ id })),
      { title: `Boat breakdown: call +${phone}`, body: about, link: `tel:+${phone}` },
      { what: joined('Boat breakdown', about), person: person?.id ?? 0, phone },
    );
    return answerOf(call);
  },
  // Whoever has called may have no account: the code is all that they need.
  'GET sos/mechanic/:code': ({ town, params }): MechanicCall => answerOf(callWith(town, params.code)),
  'POST sos/mechanic/:code/off': ({ town, params }) => callTakenBack(town, { code: params.code }),
};

/**
 * An answer outranks lateness: a call that somebody took after its time still reads as answered.
 */
function answerOf({ code, asked, by, late }: HelpCall): MechanicCall {
  if (by) return { code, message: `${by} has answered your call for help`, answered: true };
  if (late) return { code, message: 'Nobody has answered: call 999 or sea rescue', late };
  const called = asked.length === 1 ? '1 mechanic has' : `${asked.length} mechanics have`;
  return { code, message: `${called} your number. Nobody has answered yet.` };
}
