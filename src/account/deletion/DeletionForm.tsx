import { StyleSheet, View } from 'react-native';
import { openWebPage } from '#/platform/links';
import { env } from '#/session/env';
import { Icon, Input, Labeled, Pressable, Text } from '#/ui';
import { useIsSending } from '#/ui/form';
import { radius, space, useTheme } from '#/ui/theme';
import { DELETION_INFO_URL, DELETION_REASON_MAX } from './rules';

type Entry = { reason: string; isSure: boolean };
type Props = Entry & { onChange: (entry: Entry) => void };

const INFO = 'Jak działa usuwanie konta';
const CONSENT = 'Potwierdzam, że chcę usunąć konto';

export function DeletionForm({ reason, isSure, onChange }: Props) {
  const { c } = useTheme();
  const isSending = useIsSending();
  return (
    <>
      <Text>
        Konto należy do szkoły. Wniosek trafi do administracji szkoły i do pelvan. Usunięcie obejmie Twoje dane w
        aplikacji; szkoła może być zobowiązana przechowywać część danych, np. faktury.
      </Text>
      <Pressable
        role="link"
        aria-label={`${INFO} (otwiera stronę ${new URL(env.site).host})`}
        onPress={() => void openWebPage(DELETION_INFO_URL)}
        style={styles.link}
      >
        <Text tone="info" weight={600}>
          {INFO}
        </Text>
        <Icon name="chevronRight" size={16} color={c.infoFg} />
      </Pressable>
      <Labeled label="Powód (opcjonalnie)" hint={`${reason.length}/${DELETION_REASON_MAX}`}>
        <Input
          multiline
          value={reason}
          onChangeText={(text) => onChange({ reason: text, isSure })}
          maxLength={DELETION_REASON_MAX}
          placeholder="Dlaczego chcesz usunąć konto?"
          aria-label="Powód usunięcia konta"
          style={styles.reason}
        />
      </Labeled>
      <Pressable
        role="checkbox"
        aria-label={CONSENT}
        aria-checked={isSure}
        aria-disabled={isSending}
        disabled={isSending}
        onPress={() => onChange({ reason, isSure: !isSure })}
        style={[
          styles.consent,
          isSure ? { borderColor: c.dangerBd, backgroundColor: c.dangerBg } : { borderColor: c.border },
        ]}
      >
        <View style={[styles.box, { borderColor: isSure ? c.dangerFg : c.border2 }]}>
          {isSure && <Icon name="check" size={14} strokeWidth={3} color={c.dangerFg} />}
        </View>
        <Text tone={isSure ? 'danger' : 'text'} style={styles.text}>
          {CONSENT}
        </Text>
      </Pressable>
    </>
  );
}

const styles = StyleSheet.create({
  link: { flexDirection: 'row', alignItems: 'center', gap: space.xs, minHeight: 44 },
  reason: { minHeight: 96 },
  consent: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 48,
    padding: space.md,
    borderWidth: 1,
    borderRadius: radius.panel,
  },
  box: { width: 22, height: 22, alignItems: 'center', justifyContent: 'center', borderWidth: 2, borderRadius: 5 },
  text: { flex: 1 },
});
