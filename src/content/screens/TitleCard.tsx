/*
 * Draws the card above a screen, in one of two layouts that depend on screenTitle. With a title,
 * the kind is a small label above it; without one, the kind itself becomes the heading, and the
 * card's least height, the letters and the picture shrink.
 */
import { StyleSheet, View } from 'react-native';
import { Float, Rise, Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { Illustration, type PictureName } from '../illustrations/Illustration';
import { SCREEN_KIND_LABEL, screenTitle } from './titles';
import type { FragmentScreen } from './types';

/**
 * The keys are plain strings, so an unknown type can be looked up too. It finds nothing, as TEXT
 * does, and the card shows "explain".
 */
const PICTURES = new Map<string, PictureName>([
  ['CODE', 'code'],
  ['TRACE', 'code'],
  ['DIAGRAM', 'compare'],
  ['MEDIA', 'example'],
]);

/** The title of a screen, or its kind if it has no title. */
export function TitleCard({ screen, fragmentTitle }: { screen: FragmentScreen; fragmentTitle?: string }) {
  const { c } = useTheme();
  // A diagram without its own caption takes the fragment's title; for other types the title is
  // then null.
  const title = screenTitle(screen, fragmentTitle);
  const kind = SCREEN_KIND_LABEL[screen.type] ?? 'Materiał';
  return (
    <Rise style={[styles.card, { minHeight: title ? 72 : 56, backgroundColor: c.infoBg, borderColor: c.infoBd }]}>
      <View style={styles.texts}>
        {title && (
          <Text variant="label" tone="accent" upper>
            {kind}
          </Text>
        )}
        <Text variant="screen" weight={700} tone="hi" role="heading" style={title ? styles.title : styles.kind}>
          {title ?? kind}
        </Text>
      </View>
      <Float>
        <Illustration name={PICTURES.get(screen.type) ?? 'explain'} size={title ? 44 : 36} />
      </Float>
    </Rise>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingVertical: 10,
    paddingHorizontal: space.lg,
    borderWidth: 1,
    borderRadius: radius.card,
    overflow: 'hidden',
  },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 20, lineHeight: 24 },
  kind: { fontSize: 18, lineHeight: 22 },
});
