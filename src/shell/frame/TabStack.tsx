import { Stack } from 'expo-router/stack';
import { useReducedMotion } from '#/platform/reading/motion';
import { useTheme } from '#/ui/theme';

/**
 * The stack inside a tab: a list, and the details that open on top of it. Wherever a detail is opened from, the list
 * lies beneath it, and a second tap on a slow phone opens no second one.
 */
export function TabStack() {
  const { c } = useTheme();
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: c.bg },
        animation: useReducedMotion() ? 'none' : 'default',
      }}
    >
      <Stack.Screen name="index" />
      <Stack.Screen name="[id]" unstable_requiredScreensBelow={['index']} dangerouslySingular />
    </Stack>
  );
}
