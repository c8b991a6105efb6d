import { View } from 'react-native';
import { Icon } from '../icons/Icon';
import { Text } from '../text/Text';
import { radius, space, useTheme } from '../theme';

/** Stands in place of a form once it was sent, and says what happens now. */
export function SentPanel({ children }: { children: string }) {
  const { c } = useTheme();
  return (
    <View
      role="status"
      aria-live="polite"
      style={{ gap: space.sm, padding: space.lg, borderRadius: radius.panel, backgroundColor: c.infoBg }}
    >
      <Icon name="check" size={20} color={c.infoFg} />
      <Text tone="info">{children}</Text>
    </View>
  );
}
