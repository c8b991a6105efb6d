import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useReducedMotion } from '#/platform/reading/motion';
import { useAuth } from '#/session/auth';
import { Button, FormError, Logo, SafeAreaView, Text } from '#/ui';
import { font, space, useTheme, useWindowClass } from '#/ui/theme';
import { GalaxyView } from './GalaxyView';
import { HeroIn } from './HeroIn';

export function LoginScreen() {
  const { c, scheme } = useTheme();
  const { rail } = useWindowClass();
  const reduced = useReducedMotion();
  const edge = rail ? space.xxl : space.lg;
  return (
    <SafeAreaView style={[styles.page, { backgroundColor: c.bg }]}>
      <View style={styles.backdrop}>
        <GalaxyView theme={scheme} reduced={reduced} bg={c.bg} />
      </View>
      <View style={[styles.column, { padding: edge, paddingBottom: edge + 8 }]}>
        <View style={{ position: 'absolute', top: edge, left: edge }}>
          <Logo size={22} />
        </View>
        <View accessible role="heading" aria-level={1} style={rail ? styles.sides : styles.stack}>
          <HeroLine text="Twoje lekcje." color={c.textHi} delay={2200} reduced={reduced} />
          <HeroLine text="Jeden plan." color={c.infoFg} delay={2500} reduced={reduced} />
        </View>
        <SignIn reduced={reduced} />
      </View>
    </SafeAreaView>
  );
}

type HeroLineProps = { text: string; color: string; delay: number; reduced: boolean };

function HeroLine({ text, color, delay, reduced }: HeroLineProps) {
  const { cls } = useWindowClass();
  const size = cls === 'expanded' ? 64 : 40;
  // The line is lower than its letters: without room below, the tail of the "j" would be cut off.
  const tail = size / 6;
  const type = {
    color,
    fontFamily: font(500),
    fontSize: size,
    lineHeight: size * 1.04,
    letterSpacing: -0.035 * size,
    paddingBottom: tail,
    marginBottom: -tail,
  };
  return (
    <HeroIn delay={delay} reduced={reduced}>
      <Text tone="inherit" numberOfLines={1} maxFontSizeMultiplier={1} style={type}>
        {text}
      </Text>
    </HeroIn>
  );
}

function SignIn({ reduced }: { reduced: boolean }) {
  const { signIn, signInError } = useAuth();
  const [busy, setBusy] = useState(false);
  const press = async () => {
    setBusy(true);
    await signIn();
    setBusy(false);
  };
  return (
    <HeroIn delay={500} reduced={reduced} interactiveAfter style={styles.signIn}>
      <FormError>{signInError}</FormError>
      <Button variant="primary" size="lg" block label="Zaloguj się" loading={busy} onPress={() => void press()} />
    </HeroIn>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  backdrop: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  column: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  sides: { flex: 1, alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  stack: { alignItems: 'center', gap: 2, marginBottom: 26 },
  signIn: { width: '100%', maxWidth: 360, gap: space.sm },
});
