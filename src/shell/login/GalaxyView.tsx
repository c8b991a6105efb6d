import { useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { BackdropPage } from '#/platform/system/web-view';

// The picture behind the sign-in: a slow night sky, or soft daylight. It is drawn once; after that only the opacity and
// place of whole layers change, which costs the phone next to nothing.

const SKY = `
  .glow:nth-of-type(1) { --colour: rgba(79, 90, 172, .34); left: -30%; top: -30%; width: 130vmax; height: 110vmax }
  .glow:nth-of-type(2) { --colour: rgba(125, 243, 216, .10); right: -40%; top: 15%; width: 110vmax; height: 80vmax }
  .glow:nth-of-type(3) { --colour: rgba(214, 245, 88, .07); left: -20%; bottom: -45%; width: 120vmax; height: 80vmax }`;

const DAYLIGHT = `
  .glow:nth-of-type(1) { --colour: rgba(143, 158, 239, .32); left: -30%; top: -35%; width: 120vmax; height: 100vmax }
  .glow:nth-of-type(2) { --colour: rgba(125, 243, 216, .26); right: -45%; top: 5%; width: 110vmax; height: 90vmax }
  .glow:nth-of-type(3) { --colour: rgba(214, 245, 88, .24); left: -25%; bottom: -50%; width: 130vmax; height: 90vmax }`;

// Three layers of stars that brighten and fade by turns, as many as the window has room for. A phone may give the page
// its size only after it has loaded, and gives it another when it is turned.
const STARS = `
  function draw() {
    document.querySelectorAll('canvas').forEach((old) => old.remove());
    const scale = Math.min(devicePixelRatio, 2);
    for (const colour of ['#fff', '#dfe6ff', '#f4ffd0']) {
      const canvas = document.body.appendChild(document.createElement('canvas'));
      const width = (canvas.width = innerWidth * scale);
      const height = (canvas.height = innerHeight * scale);
      const paint = canvas.getContext('2d');
      paint.fillStyle = colour;
      for (let count = (innerWidth * innerHeight) / 9000; count > 0; count--) {
        paint.globalAlpha = 0.35 + Math.random() * 0.6;
        paint.beginPath();
        paint.arc(Math.random() * width, Math.random() * height, (0.4 + Math.random() ** 3 * 1.2) * scale, 0, 7);
        paint.fill();
      }
    }
  }
  draw();
  addEventListener('resize', draw);`;

const backgroundPage = (theme: 'light' | 'dark', reduced: boolean, bg: string) => `<!doctype html>
<html lang="pl">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>
  html, body { height: 100%; margin: 0; overflow: hidden; background: ${bg} }
  body { animation: appear 1.2s ease-out }
  .glow, canvas { position: absolute }
  canvas { inset: 0; width: 100%; height: 100%; animation: twinkle 7s ease-in-out infinite alternate }
  canvas:nth-of-type(2) { animation-duration: 11s; animation-delay: -4s }
  canvas:nth-of-type(3) { animation-duration: 16s; animation-delay: -9s }
  .glow {
    background: radial-gradient(closest-side, var(--colour), transparent);
    animation: drift 48s ease-in-out infinite alternate;
  }
  .glow:nth-of-type(2) { animation-duration: 64s; animation-direction: alternate-reverse }
  @keyframes appear { from { opacity: 0 } }
  @keyframes twinkle { from { opacity: .35 } to { opacity: 1 } }
  @keyframes drift { from { transform: translate(-4%, -3%) } to { transform: translate(6%, 5%) } }
  ${theme === 'dark' ? SKY : DAYLIGHT}
  ${reduced ? '* { animation: none !important }' : ''}
</style>
</head>
<body>
<div class="glow"></div><div class="glow"></div><div class="glow"></div>
${theme === 'dark' ? `<script>${STARS}</script>` : ''}
</body>
</html>`;

type GalaxyViewProps = { theme: 'light' | 'dark'; reduced: boolean; bg: string; style?: StyleProp<ViewStyle> };

const AFTER_FIRST_DRAW_MS = 50;

/** Starting a web view holds up a slow phone, so the screen is drawn before it. */
export function GalaxyView({ theme, reduced, bg, style }: GalaxyViewProps) {
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsDue(true), AFTER_FIRST_DRAW_MS);
    return () => clearTimeout(timer);
  }, []);
  return isDue && <BackdropPage html={backgroundPage(theme, reduced, bg)} style={style} />;
}
