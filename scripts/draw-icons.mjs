// node scripts/draw-icons.mjs: draws the app's icons from the logo's mark, after a change of src/ui/icons/Logo.tsx.

import { openBrowser } from './browser.mjs';

const BACKGROUND = '#0c0d11';
const aurora = 'url(#aurora)';

/** The mark on a square canvas, `share` of it high. */
const mark = (share, line = aurora, dot = '#fff', backdrop = '') => {
  const side = 39 / share;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${27 - side / 2} ${24.5 - side / 2} ${side} ${side}" fill="none">
    <linearGradient id="aurora" gradientUnits="userSpaceOnUse" x1="2.88" y1="44.16" x2="45.12" y2="3.84">
      <stop offset="0" stop-color="#d6f558"/><stop offset=".5" stop-color="#a8ec84"/><stop offset="1" stop-color="#7df3d8"/>
    </linearGradient>
    ${backdrop && `<rect x="${27 - side / 2}" y="${24.5 - side / 2}" width="${side}" height="${side}" rx="${side / 5}" fill="${backdrop}"/>`}
    <circle cx="27" cy="20" r="13" stroke="${line}" stroke-width="4"/>
    <path d="M14 20v22" stroke="${line}" stroke-width="4" stroke-linecap="round"/>
    <circle cx="27" cy="20" r="4" fill="${dot}"/>
  </svg>`;
};

const icons = [
  // Android cuts the launcher's icon to a shape of its own and shows the middle two thirds.
  ['icon', 1024, mark(0.42)],
  // Only the silhouette counts in the status bar.
  ['notification', 96, mark(0.9, '#fff')],
  ['favicon', 96, mark(0.7, aurora, '#fff', BACKGROUND)],
];

const browser = await openBrowser();
for (const [name, size, svg] of icons) {
  const page = await browser.newPage({ viewport: { width: size, height: size } });
  await page.setContent(`<style>body{margin:0}svg{display:block}</style>${svg}`);
  await page.screenshot({ path: `assets/${name}.png`, omitBackground: true });
}
await browser.close();
