import type { StyleProp, ViewStyle } from 'react-native';
import { BackdropPage } from '../../platform/web-view';
import { backgroundPage } from './background-page';

type GalaxyViewProps = { theme: 'light' | 'dark'; reduced: boolean; bg: string; style?: StyleProp<ViewStyle> };

export const GalaxyView = ({ theme, reduced, bg, style }: GalaxyViewProps) => (
  <BackdropPage html={backgroundPage(theme, reduced, bg)} style={style} />
);
