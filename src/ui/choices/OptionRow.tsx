import { StyleSheet, View } from 'react-native';
import { CheckMark } from '../controls/Checkbox';
import { Pressable } from '../controls/Pressable';
import { useIsSending } from '../form';
import { sentences } from '../text/sentences';
import { Text } from '../text/Text';
import { radius, space, useTheme } from '../theme';

type OptionRowProps = {
  selected: boolean;
  title: string;
  meta?: string;
  onPress?: () => void;
  disabled?: boolean;
  /** Any number of the list's options can be chosen, not just one. */
  multiple?: boolean;
};

/** One option of a list to choose from. */
export function OptionRow({ selected, title, meta, onPress, multiple = false, ...state }: OptionRowProps) {
  const { c } = useTheme();
  const disabled = useIsSending() || state.disabled;
  return (
    <Pressable
      role={multiple ? 'checkbox' : 'radio'}
      aria-label={sentences(title, meta)}
      aria-checked={selected}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.row,
        { borderColor: selected ? c.lesBd : c.border, backgroundColor: selected ? c.infoBg : c.bg },
        disabled && { opacity: 0.6 },
      ]}
    >
      {multiple ? (
        <CheckMark checked={selected} />
      ) : (
        <View
          style={[
            styles.mark,
            { borderColor: selected ? c.accentFg : c.border2 },
            selected && { backgroundColor: c.accentFg },
          ]}
        />
      )}
      <View style={styles.texts}>
        <Text variant="row" weight={600}>
          {title}
        </Text>
        {meta && (
          <Text variant="caption" tone="muted3">
            {meta}
          </Text>
        )}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 44,
    paddingVertical: space.sm,
    paddingHorizontal: space.md,
    borderWidth: 1,
    borderRadius: radius.panel,
  },
  mark: { width: 14, height: 14, borderWidth: 2, borderRadius: 7 },
  texts: { flex: 1, gap: 2 },
});
