import { StyleSheet, View } from 'react-native';
import { fit, type MinuteRange } from '#/scheduling/availability/duty-hours';
import { Button, IconButton, Text } from '#/ui';
import { hhmm, plural } from '#/ui/dates';
import { height, space } from '#/ui/theme';
import { HoursFields } from '../HoursFields';

type Props = {
  block: MinuteRange;
  lessonMinutes: number;
  breakMinutes: number;
  onChange: (block: MinuteRange) => void;
  onRemove: () => void;
};

export function DutyBlock({ block, lessonMinutes, breakMinutes, onChange, onRemove }: Props) {
  const { fits, extendTo } = fit(block, lessonMinutes, breakMinutes);
  return (
    <View style={{ gap: space.xs }}>
      <HoursFields hours={block} onChange={onChange}>
        <IconButton icon="trash" label={`Usuń blok ${hhmm(block.from)}–${hhmm(block.to)}`} ghost onPress={onRemove} />
      </HoursFields>
      <View style={styles.fit}>
        <Text variant="caption" tone="muted">
          {`mieści ${plural(fits, 'lekcję', 'lekcje', 'lekcji')} po ${lessonMinutes} min`}
        </Text>
        {extendTo !== null && (
          <Button
            label={`Wydłuż do ${hhmm(extendTo)}`}
            variant="ghost"
            size="sm"
            onPress={() => onChange({ ...block, to: extendTo })}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // As high with the button as without it.
  fit: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    gap: space.sm,
    minHeight: height.btnSm,
  },
});
