import { useState, type ReactNode } from 'react';
import { View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { WindowInsetsContext } from '#/ui';

/** Banners above the app. They take the status bar's room, so the screens below must not leave it free again. */
export function TopChrome({ banners, children }: { banners: ReactNode; children: ReactNode }) {
  const insets = useSafeAreaInsets();
  const [height, setHeight] = useState(0);
  const hasBanner = height > 0;
  return (
    <>
      <View style={{ paddingTop: hasBanner ? insets.top : 0 }}>
        <View onLayout={({ nativeEvent }) => setHeight(Math.round(nativeEvent.layout.height))}>{banners}</View>
      </View>
      <WindowInsetsContext value={insets}>
        <SafeAreaInsetsContext value={hasBanner ? { ...insets, top: 0 } : insets}>{children}</SafeAreaInsetsContext>
      </WindowInsetsContext>
    </>
  );
}
