// A page outside the app, for the people who work on it: every part of the kit with its states.

import { QueryClientProvider } from '@tanstack/react-query';
import { Slot } from 'expo-router';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { queryClient } from '#/api/cache';
import { loadFonts } from '#/platform/reading/fonts';
import { GestureRoot } from '#/platform/touch/GestureRoot';
import { KeyboardProvider } from '#/platform/window/keyboard';
import { ThemeProvider } from '#/ui/theme';

loadFonts();

export default function KitLayout() {
  return (
    <GestureRoot>
      <SafeAreaProvider>
        <KeyboardProvider>
          <QueryClientProvider client={queryClient}>
            <ThemeProvider>
              <Slot />
            </ThemeProvider>
          </QueryClientProvider>
        </KeyboardProvider>
      </SafeAreaProvider>
    </GestureRoot>
  );
}
