import { StyleSheet } from 'react-native';
import { MomentPicker, type MomentPickerProps } from '#/platform/window/MomentPicker';
import { useIsSending } from '../form';
import { Icon, type GlyphName } from '../icons/Icon';
import { Text, type TextWeight } from '../text/Text';
import { height, radius, space, useTheme } from '../theme';

type Props = Omit<MomentPickerProps, 'children'> & { text: string; icon?: GlyphName; weight?: TextWeight };

/** The face that the date and time fields share. */
export function MomentField({ text, icon, weight = 500, style, ...picker }: Props) {
  const { c } = useTheme();
  const disabled = useIsSending() || picker.disabled;
  return (
    <MomentPicker
      {...picker}
      disabled={disabled}
      style={[styles.field, { borderColor: c.border, backgroundColor: c.fill }, disabled && { opacity: 0.55 }, style]}
    >
      {icon && <Icon name={icon} size={15} color={c.muted2} />}
      <Text weight={weight}>{text}</Text>
    </MomentPicker>
  );
}

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: height.field,
    paddingHorizontal: 11,
    borderWidth: 1,
    borderRadius: radius.field,
  },
});
