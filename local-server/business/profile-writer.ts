/*
 * Turns a free note about a business into a draft profile by matching patterns, and answers with
 * that draft without writing any of it to the business. The route checks the right to act and the
 * length of the note, then hands the note to draftOf. That function cuts it into sentences for the
 * tagline and bio, and tests the whole note against the tables of patterns for the rest.
 */
import type { ProfileDraft } from '../../src/business/types';
import { ownBusiness } from '../accounts/rights';
import { type Routes, refuse } from '../asking/ask';
import { text } from '../asking/fields';
import { AMENITIES } from './choices';

/** Writes a first profile out of a note by simple rules: all it says, somebody has written. */
export const writerRoutes: Routes = {
  'POST provider/ai/profile': (ask): ProfileDraft => {
    // Called for its check alone: the business that it gives is not used.
    ownBusiness(ask);
    const note = text(ask.body, 'text', 'toWriter');
    if (note.length < 10) refuse(400, 'Say a little more about your business');
    return draftOf(note);
  },
};

/**
 * The first row that matches wins, so "we cook on our dhow" becomes Dhow sailing and not catering.
 * With no \b at the end, a stem is enough: "carv" also finds "carving".
 */
const KINDS: [words: RegExp, kind: string][] = [
  [/\b(dhow|jahazi|mashua|sail)/i, 'Dhow sailing'],
  [/\b(boti|boat|speedboat)/i, 'Boat taxi'],
  [/\b(jiko|kitchen|cook|pika|samaki|chakula|food|pilau)/i, 'Home cooking & catering'],
  [/\b(room|guest|chumba|vyumba|lala|stay)/i, 'Guest house'],
  [/\b(carv|chonga|milango|wood)/i, 'Wood carving & doors'],
  [/\b(basket|kikapu|vikapu|mkeka|weav)/i, 'Baskets & weaving'],
  [/\b(guide|tembeza|tour|walk)/i, 'Guided tours & walks'],
];

/**
 * A note may match both patterns, or neither, which leaves the languages empty.
 */
const KISWAHILI = /\b(na|ya|wa|nina|tuna|kwa|sisi|tangu|karibu)\b/i;
const ENGLISH = /\b(the|and|with|we|our|since|for|i)\b/i;

/** What guests want to know, unless the note says it. */
const QUESTIONS: [said: RegExp, question: string][] = [
  [/\b(saa|asubuhi|jioni|\d+ ?(am|pm)|\d\d:\d\d|open|every day|kila siku)\b/i, 'When are you open?'],
  [/\b(kes|ksh|sh|bei|price|free|bure)\b/i, 'What does it cost?'],
  [/\b(shela|town|mji|langoni|mkomani|jetty|beach|pwani|seafront)\b/i, 'Where do guests find you?'],
];

const sentence = (words: string): string => words.charAt(0).toUpperCase() + words.slice(1);

/**
 * "two dhows. call us" splits behind the full stop, which stays with its sentence. The tagline
 * becomes "Two dhows" and the bio "Two dhows. Call us.".
 */
function draftOf(note: string): ProfileDraft {
  const sentences = note.split(/(?<=[.!?])\s+|\n+/).map(one => sentence(one.trim()));
  return {
    tagline: sentences[0]!.replace(/[.!]$/, '').slice(0, 140),
    bio: sentences.map(one => (/[.!?]$/.test(one) ? one : `${one}.`)).join(' '),
    kind: KINDS.find(([words]) => words.test(note))?.[1] ?? '',
    amenities: Object.keys(AMENITIES).filter(name => AMENITIES[name]!.test(note)),
    languages: [KISWAHILI.test(note) && 'sw', ENGLISH.test(note) && 'en'].filter(code => code !== false),
    questions: QUESTIONS.filter(([said]) => !said.test(note)).map(([, question]) => question),
  };
}
