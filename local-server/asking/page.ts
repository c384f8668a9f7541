/*
 * Puts a title and some content into a complete HTML document that carries its own styles and
 * needs no script. The title is used twice, in the browser's tab and as the heading. `html`
 * escapes plain strings but takes in the result of another `html` as it is, so content has to be
 * made with `html`, or its tags would be shown as text.
 */
import { html } from 'hono/html';

/**
 * Taken from the function itself, since `html` gives either a string or a promise of one.
 */
type Markup = ReturnType<typeof html>;

/** A page of the town's server, for what happens outside the app. */
export const page = (title: string, content: Markup): Markup => html`<!doctype html>
<html lang="en">
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width, initial-scale=1">
  <title>${title} · Marhalo Zandrel</title>
  <style>
    body { max-width: 36rem; margin: 0 auto; padding: 2rem 1.25rem; font: 1rem/1.55 system-ui, sans-serif; color: #1c2330; }
    h1 { margin: 0 0 1rem; color: #173a63; font-size: 1.6rem; line-height: 1.25; }
    strong { display: block; margin: 1.5rem 0; color: #173a63; font-size: 2.2rem; letter-spacing: -.02em; }
    button, .button { display: block; box-sizing: border-box; width: 100%; margin: .6rem 0; padding: .8rem 1rem; border: 1px solid #d5d9e0; border-radius: 10px; background: #fff; color: inherit; font: inherit; text-align: left; text-decoration: none; }
    label { display: block; margin: 1.2rem 0; font-weight: 600; }
    input { display: block; box-sizing: border-box; width: 100%; margin-top: .4rem; padding: .7rem 1rem; border: 1px solid #8c95a5; border-radius: 10px; font: inherit; font-size: 1.6rem; letter-spacing: .2em; }
    .main { border-color: #173a63; background: #173a63; color: #fff; font-weight: 600; text-align: center; }
    :focus-visible { outline: 3px solid #e9b21a; outline-offset: 2px; }
  </style>
  <h1>${title}</h1>
  ${content}
</html>`;
