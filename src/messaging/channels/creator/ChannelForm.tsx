import { ScrollView, View } from 'react-native';
import { Input, Labeled, Switch, Text } from '#/ui';
import { space } from '#/ui/theme';
import type { ChannelCreation } from './creation';
import { audienceChoices, TITLE_MAX } from './draft';
import { RadioTile } from './RadioTile';
import { audienceTile, broadcastText, pickedStaffMeta, sendersMeta } from './tiles';

/** The name of a channel, and whom it is for. */
export function ChannelForm({ creation, height }: { creation: ChannelCreation; height: number }) {
  const { draft, edit, setStep, choose, isAdmin } = creation;
  const { title, choice, staffRule, staffBroadcast } = draft;
  const isStaff = choice === 'STAFF';
  const text = broadcastText(creation);
  return (
    <ScrollView
      style={{ height, flexShrink: 1 }}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{ gap: space.lg, paddingBottom: space.sm }}
    >
      <Labeled label="Nazwa">
        <Input
          aria-label="Nazwa kanału"
          placeholder="np. Matura 2027"
          maxLength={2 * TITLE_MAX}
          value={title}
          onChangeText={(next) => edit({ title: next })}
        />
      </Labeled>
      <Labeled label="Do kogo">
        <View role="radiogroup" aria-label="Do kogo" style={{ gap: space.sm }}>
          {audienceChoices(isAdmin).map((one) => (
            <RadioTile
              key={one}
              {...audienceTile(one, creation)}
              selected={one === choice}
              onPress={() => choose(one)}
            />
          ))}
        </View>
      </Labeled>
      {isStaff && (
        <Labeled label="Kto z kadry">
          <View role="radiogroup" aria-label="Kto z kadry" style={{ gap: space.sm }}>
            <RadioTile
              icon="briefcase"
              title="Cała kadra"
              meta="Nauczyciele i administracja, także nowi"
              selected={staffRule === 'ALL_STAFF'}
              onPress={() => edit({ staffRule: 'ALL_STAFF' })}
            />
            <RadioTile
              icon="user"
              title="Wybrani z kadry"
              meta={pickedStaffMeta(draft.staffIds)}
              selected={staffRule === 'MANUAL'}
              onPress={() => {
                edit({ staffRule: 'MANUAL' });
                setStep('staff');
              }}
            />
          </View>
        </Labeled>
      )}
      <View style={{ gap: space.xs }}>
        <Switch
          label="Kanał nadawczy"
          accessibilityLabel={`Kanał nadawczy. ${text}`}
          value={!isStaff || staffBroadcast}
          locked={!isStaff}
          onChange={(next) => edit({ staffBroadcast: next })}
        />
        <Text variant="caption" tone="muted">
          {text}
        </Text>
      </View>
      {isStaff && staffBroadcast && (
        <RadioTile
          icon="megaphone"
          title="Nadawcy"
          meta={sendersMeta(draft.senderIds)}
          selected={draft.senderIds.length > 0}
          onPress={() => setStep('senders')}
        />
      )}
    </ScrollView>
  );
}
