import { nice, townDay } from '../../shell/calendar/dates';
import { type Html, html } from '../../shell/markup';
import { serverText } from '../../shell/text/words';

/** A day on which the forecast keeps in the boat of a booking, and why. */
export interface BoatForecast {
  day: string;
  why: string;
}

/** Beyond so many days a forecast of the wind is often wrong. */
const NEAR = 3;

/** For whoever has booked it, and for whoever sails. */
export const forecastLine = (told?: BoatForecast): Html | false =>
  told !== undefined &&
  html`💨 ${html`Forecast for ${nice(told.day)}: ${serverText(told.why)}`} ${
    told.day > townDay(NEAR)
      ? html`So far ahead a forecast is often wrong: you hear the day before.`
      : html`This can still change: you hear the day before.`
  }`;
