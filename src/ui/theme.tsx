import { createContext, use, useEffect, useLayoutEffect, useState, type ReactNode } from 'react';
// oxlint-disable-next-line no-restricted-imports -- Others take the window's size from here.
import { useColorScheme, useWindowDimensions } from 'react-native';
import { storage } from '#/platform/storage/storage';
import { setWindowColors } from '#/platform/window/window-colors';
import { dark, light, type Palette } from './tokens';

export {
  brand,
  display,
  font,
  fontScaleCap,
  fontSize,
  glyph,
  height,
  MONO,
  nav,
  radius,
  roomPalette,
  space,
} from './tokens';
export type { ColorKey, Palette, TextVariant } from './tokens';

export type ThemeMode = 'light' | 'dark' | 'system';

type Theme = {
  c: Palette;
  scheme: 'light' | 'dark';
  mode: ThemeMode;
  setMode: (mode: ThemeMode) => void;
};

export type WindowClass = {
  cls: 'compact' | 'medium' | 'expanded';
  width: number;
  height: number;
  isLandscape: boolean;
  /** A phone held sideways: what else stands one above the other goes side by side. */
  isLow: boolean;
  /** Side margin of page content. */
  gutter: number;
  /** Whether navigation stands at the side, and sheets open as panels or dialogs. */
  rail: boolean;
};

const STORAGE_KEY = 'pelvan-theme';
const LOW = 480;
const GUTTERS = { compact: 16, medium: 20, expanded: 24 };

const isMode = (value: unknown): value is ThemeMode => value === 'light' || value === 'dark' || value === 'system';

const ThemeContext = createContext<Theme | null>(null);

export function ThemeProvider({ children }: { children: ReactNode }) {
  const device = useColorScheme();
  const [mode, showMode] = useState<ThemeMode>('system');

  useEffect(() => {
    storage.get(STORAGE_KEY).then(
      (kept) => isMode(kept) && showMode(kept),
      () => {},
    );
  }, []);

  // A choice that can't be stored still holds until the app ends.
  const setMode = (next: ThemeMode) => {
    showMode(next);
    storage.set(STORAGE_KEY, next).catch(() => {});
  };

  const asked = mode === 'system' ? device : mode;
  const scheme = asked === 'light' ? 'light' : 'dark';
  const c = scheme === 'dark' ? dark : light;
  useLayoutEffect(() => setWindowColors({ mode, scheme, c }), [mode, scheme, c]);
  return <ThemeContext value={{ c, scheme, mode, setMode }}>{children}</ThemeContext>;
}

export function useTheme(): Theme {
  const theme = use(ThemeContext);
  if (!theme) throw new Error('useTheme poza <ThemeProvider>');
  return theme;
}

export function classOf(width: number): WindowClass['cls'] {
  if (width < 600) return 'compact';
  return width < 840 ? 'medium' : 'expanded';
}

export function useWindowClass(): WindowClass {
  const { width, height } = useWindowDimensions();
  const cls = classOf(width);
  return {
    cls,
    width,
    height,
    isLandscape: width > height,
    isLow: height < LOW,
    gutter: GUTTERS[cls],
    rail: cls !== 'compact',
  };
}
