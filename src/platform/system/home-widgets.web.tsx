// A browser has no home screen. It can show what a widget looks like.

import { Text, View, type DimensionValue } from 'react-native';
import type { FlexWidgetProps, TextWidgetProps } from 'react-native-android-widget';

type HomeWidgets = typeof import('./home-widgets');

export const onWidgetTask: HomeWidgets['onWidgetTask'] = () => {};
export const isAnyPlaced: HomeWidgets['isAnyPlaced'] = async () => false;
export const redrawWidgets: HomeWidgets['redrawWidgets'] = async () => {};

const sizeOf = (size?: 'wrap_content' | 'match_parent' | number): DimensionValue | undefined =>
  size === 'match_parent' ? '100%' : size === 'wrap_content' ? undefined : size;

export function FlexWidget({ style: { width, height, flexGap, flex, ...style } = {}, children }: FlexWidgetProps) {
  const size = { width: sizeOf(width), height: sizeOf(height), ...(flex && { flex, minWidth: 0 }) };
  return <View style={[{ alignItems: 'flex-start', maxWidth: '100%', gap: flexGap }, size, style]}>{children}</View>;
}

export const TextWidget = ({ text, maxLines, style }: TextWidgetProps) => (
  <Text numberOfLines={maxLines} style={style}>
    {text}
  </Text>
);
