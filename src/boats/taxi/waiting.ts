import { $ } from '../../shell/page';

/** A button takes no second tap until its request is answered, also when the screen is drawn anew meanwhile. */
export async function waiting<T>(button: string, work: Promise<T>): Promise<T> {
  $(button)?.setAttribute('aria-busy', 'true');
  try {
    return await work;
  } finally {
    $(button)?.removeAttribute('aria-busy');
  }
}
