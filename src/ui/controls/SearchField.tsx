import type { ComponentProps } from 'react';
import { StyleSheet, TextInput, View, type StyleProp, type ViewStyle } from 'react-native';
import { useScaledFont } from '#/platform/reading/font-scale';
import { Icon } from '../icons/Icon';
import { font, fontSize, height, radius, useTheme } from '../theme';

/** Takes everything React Native's `TextInput` takes, `ref` too. */
type SearchFieldProps = ComponentProps<typeof TextInput> & { containerStyle?: StyleProp<ViewStyle> };

const MOST = 1.6;

export function SearchField({ containerStyle, ...input }: SearchFieldProps) {
  const { c } = useTheme();
  const scaled = useScaledFont({ fontSize: fontSize.row }, MOST);
  return (
    <View style={[styles.box, { borderColor: c.border, backgroundColor: c.fill }, containerStyle]}>
      <Icon name="search" size={18} strokeWidth={2} color={c.muted3} />
      <TextInput
        placeholderTextColor={c.placeholder}
        autoCorrect={false}
        inputMode="search"
        returnKeyType="search"
        accessibilityLabel={input.placeholder}
        {...input}
        maxFontSizeMultiplier={MOST}
        style={[styles.input, { color: c.text }, scaled]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: height.field,
    paddingLeft: 14,
    paddingRight: 6,
    borderWidth: 1,
    borderRadius: radius.panel,
  },
  input: { flex: 1, minWidth: 0, minHeight: 44, paddingVertical: 8, fontFamily: font(), fontSize: fontSize.row },
});
