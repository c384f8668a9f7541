import './phrases.css';
import { ki } from '../../shell/icons/icons';
import { type Html, html, label } from '../../shell/markup';
import { tap } from '../../shell/operations-table';
import { S } from '../../shell/state';
import type { Word } from '../../words';
import type { Phrases } from './word-list';

/** Who reads Kiswahili learns the English. */
export const meaningOf = (meaning: Word): Html =>
  S.lang === 'sw' ? html`${meaning as string}` : label(meaning);

/** Phrases by their groups, each with its meaning; a tap says it. Those that people of the town spoke are marked. */
export const phraseRows = (all: Phrases, recorded: readonly string[] = []): Html =>
  html`${all.map(
    ([group, pairs]) =>
      html`<h3>${label(group)}</h3><ul class="x-card ph">${pairs.map(
        ([phrase, meaning]) =>
          html`<li><span lang="sw"><b>${phrase}${recorded.includes(phrase) && ' 🎙'}</b><small>${meaningOf(meaning)}</small></span><button class="x-ib" title="Say it" ${tap('v330Say', phrase)}>${ki('sound')}</button></li>`,
      )}</ul>`,
  )}`;
