import { StyleSheet, View } from 'react-native';
import { Switch, Text, useFontScale } from '../../ui';
import { space } from '../../ui/theme';
import { categoryLabel, categoryRows, cellState, GRID_CHANNELS } from './rules';
import type { NotificationPreferences, PreferencesChange } from './types';

/** The room that the longest name of a channel takes. */
const COLUMN = 146;

type Props = { preferences: NotificationPreferences; onChange: (change: PreferencesChange) => void };

/** Which news comes by which way. */
export function ChannelGrid({ preferences, onChange }: Props) {
  const column = { minWidth: COLUMN * useFontScale() };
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
              {GRID_CHANNELS.map(({ channel, label }) => {
                const { available, checked } = cellState(preference, channel);
                return (
                  available && (
                    <View key={channel} style={[styles.channel, column]}>
                      <Switch
                        label={label}
                        accessibilityLabel={`${category}: ${label}`}
                        value={checked}
                        onChange={(on) => onChange({ categories: { [name]: { [channel]: on } } })}
                      />
                    </View>
                  )
                );
              })}
            </View>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  categories: { gap: space.md },
  channels: { flexDirection: 'row', flexWrap: 'wrap' },
  // Two beside each other on a phone, so that they line up from one category to the next.
  channel: { flexBasis: '50%' },
});
