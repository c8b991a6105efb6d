// Pages that the app writes itself, shown inside a screen.

import type { StyleProp, ViewStyle } from 'react-native';
import { WebView } from 'react-native-webview';

export type PageProps = { html: string; style?: StyleProp<ViewStyle> };

const CLEAR = { backgroundColor: 'transparent' };

/** A moving picture behind a screen: it takes no touches, and screen readers pass it by. */
export function BackdropPage({ html, style }: PageProps) {
  return (
    <WebView
      source={{ html }}
      originWhitelist={['*']}
      containerStyle={CLEAR}
      style={[CLEAR, style]}
      pointerEvents="none"
      scrollEnabled={false}
      bounces={false}
      overScrollMode="never"
      setBuiltInZoomControls={false}
      androidLayerType="hardware"
      domStorageEnabled={false}
      allowsInlineMediaPlayback
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    />
  );
}

type DocumentProps = PageProps & {
  /** A browser names the frame with it. Android reads out the text itself. */
  title: string;
  onLink: (url: string) => void;
};

/** A text from the service. It runs no scripts, and none of its links opens inside it. */
export function DocumentPage({ html, style, onLink }: DocumentProps) {
  return (
    <WebView
      source={{ html }}
      // Addresses outside this list would go straight to the system, whatever their scheme.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url }) => {
        if (/^https?:/i.test(url)) onLink(url);
        return url.startsWith('about:');
      }}
      setSupportMultipleWindows={false}
      javaScriptEnabled={false}
      nestedScrollEnabled
      containerStyle={CLEAR}
      style={[CLEAR, style]}
    />
  );
}
