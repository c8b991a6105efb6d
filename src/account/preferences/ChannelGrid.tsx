import { StyleSheet, View } from 'react-native';
import { Switch, Text, useFontScale } from '#/ui';
import { space } from '#/ui/theme';
import { categoryLabel, categoryRows, cellState, GRID_CHANNELS } from './rules';
import { SaveError } from './SaveError';
import type { NotificationPreferences, PreferencesChange } from './types';

/**
 * Two columns, as wide as the names in them: beside each other they just fit on a narrow phone. The first has room at
 * its end, so that each switch stands nearer to its own name than to the one before. Where a channel isn't offered, the
 * next one comes to its place with the width of its own name.
 */
const COLUMNS = [
  { flexBasis: '48%', minWidth: 142 },
  { flexBasis: '52%', minWidth: 157 },
] as const;

type Props = {
  preferences: NotificationPreferences;
  /** What could not be saved. */
  failed?: PreferencesChange['categories'];
  onChange: (change: PreferencesChange) => void;
};

/** For each kind of notification, the channels that it comes through. */
export function ChannelGrid({ preferences, failed, onChange }: Props) {
  const scale = useFontScale();
  return (
    <View style={styles.categories}>
      {categoryRows(preferences).map(({ name, preference }) => {
        const category = categoryLabel(name);
        return (
          <View key={name}>
            <Text variant="row" tone="hi" weight={600} role="heading" aria-level={3}>
              {category}
            </Text>
            <View style={styles.channels}>
              {GRID_CHANNELS.map(({ channel, label }, index) => {
                const { available, checked } = cellState(preference, channel);
                if (!available) return null;
                const { flexBasis, minWidth } = COLUMNS[index % 2 === 0 ? 0 : 1];
                return (
                  <View key={channel} style={{ flexBasis, minWidth: minWidth * scale }}>
                    <Switch
                      label={label}
                      accessibilityLabel={`${category}: ${label}`}
                      value={checked}
                      onChange={(on) => onChange({ categories: { [name]: { [channel]: on } } })}
                    />
                  </View>
                );
              })}
            </View>
            {failed?.[name] && <SaveError />}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  categories: { gap: space.md },
  channels: { flexDirection: 'row', flexWrap: 'wrap' },
});
