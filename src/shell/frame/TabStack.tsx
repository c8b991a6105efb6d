import { Stack } from 'expo-router/stack';
import { useTheme } from '../../ui/theme';

/** The stack inside a tab: a list, and the details that open on top of it. */
export function TabStack() {
  const { c } = useTheme();
  return <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: c.bg } }} />;
}
