/** A hue that always belongs to the same text. */
function hueOf(text: string): number {
  let hue = 0;
  for (let i = 0; i < text.length; i++) hue = (hue * 31 + text.charCodeAt(i)) % 360;
  return hue;
}

/** CSS's hsl(), with saturation and lightness from 0 to 1, as #rrggbb. */
export function hsl(hue: number, saturation: number, lightness: number): string {
  const reach = saturation * Math.min(lightness, 1 - lightness);
  const channel = (offset: number) => {
    const at = (offset + hue / 30) % 12;
    const value = lightness - reach * Math.max(-1, Math.min(at - 3, 9 - at, 1));
    return Math.round(value * 255)
      .toString(16)
      .padStart(2, '0');
  };
  return `#${channel(0)}${channel(8)}${channel(4)}`;
}

/** The colours by which a teacher's lessons are told apart in the calendar. */
export function instructorColors(id: string | null | undefined, dark: boolean) {
  if (!id) return null;
  const hue = hueOf(id);
  return dark
    ? { bar: hsl(hue, 0.55, 0.62), monoBg: hsl(hue, 0.35, 0.28), monoFg: hsl(hue, 0.6, 0.88) }
    : { bar: hsl(hue, 0.55, 0.5), monoBg: hsl(hue, 0.55, 0.88), monoFg: hsl(hue, 0.6, 0.3) };
}
