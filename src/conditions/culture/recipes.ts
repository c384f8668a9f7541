/*
 * Shows the recipes that cooks share: a board of them, one recipe as a sheet, and a form that
 * posts a new one. Drawing a board puts its recipes into `known`, and the sheet for one recipe
 * reads from there without asking the server again. So a board has to be drawn before `funRecipe`
 * can open anything. A saved form ends by opening the board afresh with `sent` set.
 */
import './boards.css';
import { photoIn, photoSlot } from '../../media/photo-slot';
import { pictureRow } from '../../places/card/row';
import { DB } from '../../places/catalogue/db';
import { itemBySrv } from '../../places/catalogue/find';
import { ofBusiness, workedOn } from '../../server/account/of-business';
import { whichBusiness } from '../../server/account/own-business';
import { api, img } from '../../server/requests/api';
import { sendForm } from '../../server/requests/send-form';
import { SV } from '../../server/state';
import { type Html, html } from '../../shell/markup';
import { call, on, self, tap } from '../../shell/operations-table';
import { field, typed } from '../../shell/parts/form';
import { empty, sheetHead } from '../../shell/parts/parts';
import { openSheet } from '../../shell/sheets/sheets';
import { toast } from '../../shell/toast';
import { openBoard } from './parts';
import type { Recipe } from './types';

/** What the cooks of the town share. */

/** All recipes that were listed in this run: back leads to earlier lists. */
const known = new Map<number, Recipe>();

/**
 * The word about a class depends on `item_id` alone; `funRecipe` also looks the class up in the
 * catalogue, so a row can announce one for which the sheet has no button.
 */
const row = ({ id, title, photo, shop, item_id }: Recipe): Html =>
  pictureRow(call('funRecipe', id), {
    cat: 'food',
    name: title,
    picture: photo && img(photo),
    line: html`${html`by ${shop.name}`}${item_id && html` · ${html`class available`}`}`,
  });

/**
 * The sharing button appears only when `SV.shop` is set, under a filled list as well as under an
 * empty one.
 */
const board = (recipes: readonly Recipe[]): Html =>
  html`${sheetHead(html`🍲 Cook with a local`, {
    sub: html`Recipes shared by Zandrel's cooks — and their cooking classes, if they run one.`,
  })}${
    recipes.length
      ? html`<div class="x-card">${recipes.map(row)}</div>`
      : empty(html`No recipes yet. Cooks add them from their shop (Me → Business → Recipes).`, false)
  }${SV.shop && html`<p><button class="btn gold wide" ${tap('funRecipeAdd')}>＋ Share a recipe from your kitchen</button></p>`}`;

/**
 * With no shop the path is plain `recipes`; a slug is encoded, so "a&b" becomes
 * `recipes?shop=a%26b` and cannot start a second parameter.
 */
export function funRecipes(shop = '', sent = false): Promise<void> {
  const draw = (recipes: Recipe[]): Html => {
    // The rows carry only an id, so each recipe must be kept here before its row can be tapped. A
    // recipe listed again replaces the older copy.
    for (const recipe of recipes) known.set(recipe.id, recipe);
    return board(recipes);
  };
  return openBoard(`recipes${shop && `?shop=${encodeURIComponent(shop)}`}`, draw, sent);
}

/**
 * Blank lines would become empty bullets, so they are dropped; "rice\n\nsalt" gives two entries.
 * The lines that stay keep their own spaces.
 */
const lines = (text: string): string[] => text.split('\n').filter(line => line.trim());

/**
 * An id that no board has drawn in this run opens nothing.
 */
export function funRecipe(id: number): void {
  const recipe = known.get(id);
  if (!recipe) return;
  const { title, photo, shop, serves, ingredients, steps, item_id } = recipe;
  // `item_id` is the server's id, while `openDetail` takes the id of the catalogue entry found
  // with it. If there is no class, or the catalogue lacks it, the booking button is left out.
  const lesson = item_id !== undefined && itemBySrv(item_id);
  openSheet(
    html`<article class="cu-dish">${photo && html`<img class="cu-photo" src="${img(photo)}" alt="" data-lost="remove">`}${sheetHead(
      title,
      { sub: html`${html`by ${shop.name}`}${serves !== undefined && html` · ${html`serves ${serves}`}`}` },
    )}<h3>You need</h3><ul>${lines(ingredients).map(line => html`<li>${line}</li>`)}</ul><h3>How</h3><ol>${lines(
      steps,
    ).map(line => html`<li>${line}</li>`)}</ol><div class="x-stack">${
      lesson &&
      html`<button class="btn gold" ${tap(call('closeSheet'), call('openDetail', lesson.id))}>🧑‍🍳 Book the class</button>`
    }<button class="btn" ${tap(call('closeSheet'), call('openShop', shop.slug))}>Visit ${shop.name.split(' ')[0]!}</button></div></article>`,
  );
}

// ---- sharing one ----

const listingsOf = (business: string): { id: number; name: string }[] =>
  DB.items.flatMap(({ srvId, name, shop }) =>
    srvId !== undefined && shop?.slug === business ? [{ id: srvId, name }] : [],
  );

const long = (name: string, title: Html, most: number): Html =>
  html`<label class="field">${title}<textarea name="${name}" rows="4" maxlength="${most}"></textarea></label>`;

/**
 * The business is settled when the form opens and travels with the submit action, so the recipe
 * goes to the business named in the heading.
 */
export const funRecipeAdd = (of = workedOn()): void =>
  openSheet(
    html`${sheetHead(html`🍲 Share a recipe`, { sub: whichBusiness(of) })}<form novalidate ${on('submit', 'funRecipeSave', of, self)}><label class="field">Dish<input name="title" maxlength="100" autocomplete="off" placeholder="Samaki wa kupaka"></label>${photoSlot(
      'Photo (optional)',
    )}${long('ingredients', html`Ingredients — one per line`, 2000)}${long('steps', html`Steps`, 4000)}${field('whole', 'serves', 'Serves', { value: '4' })}<label class="field">Your cooking class (optional)<select name="item_id"><option value="">—</option>${listingsOf(
      of,
    ).map(
      ({ id, name }) => html`<option value="${id}">${name}</option>`,
    )}</select></label><button class="btn gold wide">Share it</button></form>`,
  );

export const funRecipeSave = (of: string, form: HTMLFormElement): Promise<void> =>
  sendForm(form, 'title', async () => {
    // The "—" option has an empty value, which `Number` turns into 0, so `item_id` is left out of
    // the request below.
    const [photo, lesson] = [photoIn(form), Number(typed(form, 'item_id'))];
    // An empty or zero `serves` is sent as 1.
    await api('POST', ofBusiness(of, 'recipes'), {
      title: typed(form, 'title'),
      ingredients: typed(form, 'ingredients'),
      steps: typed(form, 'steps'),
      serves: Number(typed(form, 'serves')) || 1,
      ...(photo && { photo }),
      ...(lesson && { item_id: lesson }),
    });
    toast(html`🍲 Shared — asante`);
    // The empty slug opens the board of all shops, not just that of the sender.
    await funRecipes('', true);
  });
