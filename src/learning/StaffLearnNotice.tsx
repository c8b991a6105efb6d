import { useCanGoBack, useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { openWebLink } from '#/content/web-link';
import { useBackButton } from '#/platform/window/back';
import { Button, EmptyState, Screen } from '#/ui';
import { space } from '#/ui/theme';
import { getLearnWebUrl } from './links';

/** What staff find on the learn screens, mostly by a link to them: the programme of a course is on the web. */
export function StaffLearnNotice() {
  const router = useRouter();
  const goHome = () => router.dismissTo('/');
  useBackButton(goHome, !useCanGoBack());
  const [url] = useState(getLearnWebUrl);
  return (
    <Screen title="Nauka" onBack={goHome}>
      <EmptyState
        title="Nauka jest dla kursantów"
        text={
          url
            ? 'Ten link prowadzi do Nauki kursanta. Program kursu otworzysz w przeglądarce.'
            : 'Program kursu otworzysz w panelu w przeglądarce.'
        }
        action={
          <View style={styles.actions}>
            {url && (
              <Button
                label="Otwórz w przeglądarce"
                icon="link"
                variant="primary"
                onPress={() => void openWebLink(url)}
              />
            )}
            <Button label="Wróć do Dziś" variant="ghost" style={styles.middle} onPress={goHome} />
          </View>
        }
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ actions: { gap: space.sm }, middle: { alignSelf: 'center' } });
