import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { appVersion } from '#/platform/build-config';
import { Pressable, Text } from '#/ui';
import { space } from '#/ui/theme';
import { Diagnostics } from './Diagnostics';

const HOLD_MS = 600;
const version = appVersion ?? '';

/** The version of the app. Held down, it shows what support asks for. */
export function VersionLabel() {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Pressable
        aria-label={`Wersja aplikacji ${version}`}
        delayLongPress={HOLD_MS}
        onLongPress={() => setOpen((open) => !open)}
        style={styles.label}
      >
        <Text variant="caption" tone="muted" align="center">
          {`pelvan ${version}`}
        </Text>
      </Pressable>
      {isOpen && <Diagnostics />}
    </>
  );
}

const styles = StyleSheet.create({ label: { alignSelf: 'center', marginTop: space.xl, padding: space.md } });
