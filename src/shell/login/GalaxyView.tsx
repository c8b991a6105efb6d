import { useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { BackdropPage } from '#/platform/system/web-view';
import { backgroundPage } from './background-page';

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
