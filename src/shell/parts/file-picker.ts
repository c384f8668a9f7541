import './file-picker.css';
import { type Html, html } from '../markup';

/** A button that lets the person pick photos or films; `picked` is what the field does once they have. */
export const filePicker = (
  kind: 'image' | 'video' | 'image/*,video',
  text: Html,
  picked: Html,
  { many, look = 'btn' }: { many?: boolean; look?: string } = {},
): Html =>
  html`<label class="${look} file-p">${text}<input type="file" accept="${kind}/*" ${many && 'multiple'} ${picked}></label>`;
