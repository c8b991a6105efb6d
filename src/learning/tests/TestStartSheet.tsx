import { StyleSheet, View } from 'react-native';
import { useNow } from '#/platform/clock';
import { Button, Icon, Sheet, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import type { TestItem } from './queries';
import { testConfirmLines, TEST_TITLE, type ConfirmLine } from './texts';

type TestStartSheetProps = {
  /** The test to begin; without one the sheet is closed. */
  item: TestItem | null;
  title?: string;
  onClose: () => void;
  onConfirm: (item: TestItem) => void;
};

/** What stands before a test, which may be the only try: see `useTestStart`. */
export function TestStartSheet({ item, title, onClose, onConfirm }: TestStartSheetProps) {
  const now = useNow();
  return (
    <Sheet
      open={item !== null}
      onClose={onClose}
      wide="dialog"
      title={title || TEST_TITLE}
      subtitle="Sprawdzian · zanim zaczniesz"
      footer={
        item && (
          <>
            <Button label="Jeszcze nie" size="lg" onPress={onClose} style={styles.button} />
            <Button
              label="Zaczynam"
              icon="clipboard"
              variant="primary"
              size="lg"
              onPress={() => onConfirm(item)}
              style={styles.button}
            />
          </>
        )
      }
    >
      {item &&
        testConfirmLines(item.test, item.my, now).map((line, index) => (
          <Line key={line.text} {...line} main={index < 3} />
        ))}
    </Sheet>
  );
}

const URGENT = ['clock', 'flag'];

function Line({ icon, text, main }: ConfirmLine & { main: boolean }) {
  const { c } = useTheme();
  const [bg, fg] = URGENT.includes(icon) ? [c.moveBg, c.warnFg] : [c.fill, c.text2];
  return (
    <View style={styles.line}>
      <View style={[styles.badge, { backgroundColor: bg }]}>
        <Icon name={icon} size={14} strokeWidth={2} color={fg} />
      </View>
      <Text weight={main ? 500 : 400} tone={main ? 'text' : 'text2'} style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  // Side by side, or one above the other in large type.
  button: { flexGrow: 1, paddingHorizontal: space.sm },
  line: { flexDirection: 'row', gap: space.md },
  badge: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center', borderRadius: 14 },
  // Its first line is level with the badge.
  text: { flex: 1, paddingTop: 3 },
});
