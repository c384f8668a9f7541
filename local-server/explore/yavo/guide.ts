import { qzMatch } from '../../../src/places/search/sentence/match';
import type { YavoGuide } from '../../../src/staff/view-as/types';
import { admin, allowed, staffOnly } from '../../accounts/rights';
import type { Routes } from '../../asking/ask';
import { text } from '../../asking/fields';
import { marked, stillAs } from '../../asking/mark';
import type { Town } from '../../store/town';

declare module '../../store/town' {
  interface Town {
    yavo_guide?: YavoGuide;
  }
}

/** What the team has told the assistant: how it greets, and facts that it knows beside the town's own. */
export const guideRoutes: Routes = {
  'GET admin/settings': (ask): YavoGuide => {
    allowed(ask, staffOnly);
    return guideOf(ask.town);
  },
  'PATCH admin/settings': (ask): YavoGuide => {
    allowed(ask, admin);
    const { body } = ask;
    const { mark: _, ...now } = guideOf(ask.town);
    stillAs(body, now);
    const [yavo_tone, yavo_guide] = [text(body, 'yavo_tone'), text(body, 'yavo_guide', 'long')];
    ask.town.yavo_guide = { yavo_tone, yavo_guide };
    return guideOf(ask.town);
  },
};

const guideOf = (town: Town): YavoGuide => marked(town.yavo_guide ?? { yavo_tone: '', yavo_guide: '' });

/** The words that stand in quotation marks in its tone. */
export const greeting = (town: Town): string => /[“"]([^”"]+)[”"]/.exec(guideOf(town).yavo_tone)?.[1] ?? '';

/** The line of the guide that speaks of what is asked, when one does. */
export function houseRule(town: Town, words: readonly string[]): string {
  const lines = guideOf(town)
    .yavo_guide.split('\n')
    .map(line => line.replace(/^[\s–—-]+/, '').trim())
    .map(line => ({ line, fits: words.filter(word => qzMatch(line, word)).length }))
    .sort((one, other) => other.fits - one.fits);
  return lines[0] && lines[0].fits > words.length / 2 ? lines[0].line : '';
}
