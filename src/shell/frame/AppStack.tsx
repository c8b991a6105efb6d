import { Stack } from 'expo-router/stack';
import { useReducedMotion } from '#/platform/reading/motion';
import { useTheme } from '#/ui/theme';
import { ScreenFailure } from './ScreenFailure';

/** A lesson or test that runs is left by its own button, not by a swipe, and runs once, however often it is tapped. */
const RUNNING = { options: { gestureEnabled: false }, dangerouslySingular: true };

export function AppStack() {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: c.bg },
        animation: reduced ? 'none' : 'default',
      }}
      unstable_screenErrorBoundary={ScreenFailure}
    >
      <Stack.Screen name="(tabs)" />
      <Stack.Screen name="(top)/practice/[id]" {...RUNNING} />
      <Stack.Screen name="(top)/interactive/[lessonId]" {...RUNNING} />
    </Stack>
  );
}
