import { QueryClientProvider } from '@tanstack/react-query';
import { StatusBar, View } from 'react-native';
import { queryClient } from '#/api/cache';
import { loadFonts } from '#/platform/reading/fonts';
import { GestureRoot } from '#/platform/touch/GestureRoot';
import { KeyboardProvider } from '#/platform/window/keyboard';
import { AuthProvider } from '#/session/provider/AuthProvider';
import { ThemeProvider, useTheme } from '#/ui/theme';
import { useAppUpdate } from '../updates/app-update';
import { UpdateBanner } from '../updates/UpdateBanner';
import { UpdateRequiredScreen } from '../updates/UpdateRequiredScreen';
import { AppGate } from './AppGate';
import { NoticeHost } from './NoticeHost';
import { OfflineBar, TopChrome } from './TopChrome';

loadFonts();

/** The router adds the safe-area insets around this, and holds the splash screen until the first draw. */
export function RootLayout() {
  return (
    <GestureRoot>
      <KeyboardProvider>
        <QueryClientProvider client={queryClient}>
          <ThemeProvider>
            <AuthProvider>
              <Themed />
            </AuthProvider>
          </ThemeProvider>
        </QueryClientProvider>
      </KeyboardProvider>
    </GestureRoot>
  );
}

/** The app in its colours, below the banners that hold for all of it; or that it needs an update. */
function Themed() {
  const { c, scheme } = useTheme();
  const { decision, dismiss } = useAppUpdate();
  const banners = (
    <>
      <OfflineBar />
      {decision.kind === 'available' && (
        <UpdateBanner kind="available" version={decision.version} storeUrl={decision.storeUrl} onDismiss={dismiss} />
      )}
      {decision.kind === 'deferred' && <UpdateBanner kind="deferred" />}
    </>
  );
  return (
    <View role="main" style={{ flex: 1, backgroundColor: c.bg }}>
      <StatusBar barStyle={scheme === 'light' ? 'dark-content' : 'light-content'} />
      {decision.kind === 'required' ? (
        <UpdateRequiredScreen
          minVersion={decision.minVersion}
          storeUrl={decision.storeUrl}
          message={decision.message}
        />
      ) : (
        <NoticeHost>
          <TopChrome banners={banners}>
            <AppGate />
          </TopChrome>
        </NoticeHost>
      )}
    </View>
  );
}
