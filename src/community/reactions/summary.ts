import './summary.css';
import { type Html, html, label, nothing } from '../../shell/markup';
import type { Word } from '../../words';
import { REACTIONS, type Reaction } from '../kinds';
import type { CommunityPost } from '../types';

/** The reactions as people see them. */
export const QZR: Record<Reaction, { emoji: string; name: Word }> = {
  penda: { emoji: '❤️', name: 'Love' },
  marhalo: { emoji: '🤗', name: 'Welcome' },
  asante: { emoji: '🙏', name: 'Thank you' },
  hongera: { emoji: '👏', name: 'Bravo' },
  nzuri: { emoji: '🌅', name: 'Beautiful' },
  amani: { emoji: '🕊', name: 'Peace' },
};

/** The kinds that somebody has reacted with. */
export const given = ({ reactions }: CommunityPost): Reaction[] =>
  REACTIONS.filter(kind => (reactions[kind] ?? 0) > 0);

/** How often each reaction was given: over a picture, below several, or flat on the page. */
export function cmRx(post: CommunityPost, style: 'over' | 'below' | 'flat'): Html {
  const kinds = given(post);
  if (!kinds.length) return nothing;
  return html`<span class="cm-rx ${style}">${kinds.map(
    kind =>
      html`<span title="${label(QZR[kind].name)}">${QZR[kind].emoji} <b>${post.reactions[kind]}</b></span>`,
  )}</span>`;
}
