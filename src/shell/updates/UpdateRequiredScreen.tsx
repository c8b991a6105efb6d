import { ScrollView, StyleSheet, View } from 'react-native';
import { openLink } from '#/platform/links';
import { Button, Icon, Logo, SafeAreaView, Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { installedAppVersion } from './app-update';

const STORE = 'Google Play';

type UpdateRequiredScreenProps = { minVersion: string; storeUrl: string | null; message: string | null };

export function UpdateRequiredScreen({ minVersion, storeUrl, message }: UpdateRequiredScreenProps) {
  const { c } = useTheme();
  return (
    <SafeAreaView style={[styles.page, { backgroundColor: c.bg }]}>
      <View style={styles.logo}>
        <Logo size={22} />
      </View>
      <ScrollView contentContainerStyle={styles.scrolled}>
        <View aria-live="polite" style={styles.column}>
          <View style={[styles.tile, { backgroundColor: c.infoBg, borderColor: c.infoBd }]}>
            <Icon name="download" size={26} color={c.infoFg} />
          </View>
          <Text variant="display" tone="hi" role="heading" aria-level={1}>
            Zaktualizuj aplikację
          </Text>
          <Text variant="row" weight={400} tone="text2">
            Ta wersja pelvan nie jest już obsługiwana. Zainstaluj najnowszą, żeby dalej korzystać z aplikacji.
          </Text>
          {message && (
            <Text variant="row" weight={400} tone="text2">
              {message}
            </Text>
          )}
          {storeUrl ? (
            <Button
              variant="primary"
              size="lg"
              block
              icon="download"
              label={`Otwórz ${STORE}`}
              onPress={() => void openLink(storeUrl)}
            />
          ) : (
            <Text variant="row">{`Otwórz ${STORE} i zaktualizuj pelvan.`}</Text>
          )}
          <Text variant="caption" tone="muted3">
            {installedAppVersion
              ? `Twoja wersja: ${installedAppVersion} · wymagana: ${minVersion}`
              : `Wymagana wersja: ${minVersion}`}
          </Text>
        </View>
      </ScrollView>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  logo: { padding: space.lg },
  scrolled: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: space.lg },
  column: { width: '100%', maxWidth: 420, gap: space.lg },
  tile: {
    width: 56,
    height: 56,
    borderWidth: 1,
    borderRadius: radius.tileLg,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
