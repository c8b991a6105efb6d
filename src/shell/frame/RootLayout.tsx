import { QueryClientProvider } from '@tanstack/react-query';
import { queryClient } from '../../api/cache';
import { loadFonts } from '../../platform/fonts';
import { GestureRoot } from '../../platform/GestureRoot';
import { KeyboardProvider } from '../../platform/keyboard';
import { AuthProvider } from '../../session/AuthProvider';
import { ThemeProvider } from '../../ui/theme';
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
