/*
 * Holds topicOf to one expected topic per sample question, in several languages.
 */
import { expect, test } from 'vitest';
import { topicOf } from './topics';

// Near misses matter here: "plant" contains "plan" yet must give mangrove, "Help me plan" is no
// emergency, and henna must give undefined.
test.each([
  ['An accident today', 'emergency'],
  ['Aiuto!', 'emergency'],
  ['Help me plan', 'plan'],
  ['Where can I plant a mangrove?', 'mangrove'],
  ['What’s the weather?', 'weather'],
  ['When can I walk to Shela?', 'tide'],
  ['Wann ist Ebbe?', 'tide'],
  ['Maji yatapwa lini?', 'tide'],
  ['Family day', 'plan'],
  ['Riyadha Mosque iko wapi?', 'way'],
  ['henna', undefined],
])('“%s” is about %s', (question, topic) => expect(topicOf(question)).toBe(topic));
