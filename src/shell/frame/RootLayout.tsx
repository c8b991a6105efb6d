import { QueryClientProvider } from '@tanstack/react-query';
import { queryClient } from '#/api/cache';
import { loadFonts } from '#/platform/reading/fonts';
import { GestureRoot } from '#/platform/touch/GestureRoot';
import { KeyboardProvider } from '#/platform/window/keyboard';
import { AuthProvider } from '#/session/provider/AuthProvider';
import { ThemeProvider } from '#/ui/theme';
import { Themed } from './Themed';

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
