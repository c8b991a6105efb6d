import './focus.css';

export const setWindowColors: typeof import('./window-colors').setWindowColors = (scheme, colors) => {
  const { style } = document.documentElement;
  for (const [name, color] of Object.entries(colors)) style.setProperty(`--${name}`, color);
  style.colorScheme = scheme;
  style.backgroundColor = colors.bg;
};
