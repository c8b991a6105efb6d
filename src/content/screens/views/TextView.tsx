import { View } from 'react-native';
import { Note } from '#/content/notes/Note';
import { markdownBlocks } from '#/content/sanitizer/sanitize';
import { introBlocks } from '#/content/titles';
import { space } from '#/ui/theme';
import type { TextScreen } from '../types';
import { IntroHero, type ScreenIntro } from './IntroHero';

export function TextView({ screen, intro }: { screen: TextScreen; intro?: ScreenIntro | null }) {
  const blocks = markdownBlocks(screen.markdown);
  return (
    <View style={{ gap: space.md }}>
      {intro && <IntroHero {...intro} />}
      <Note blocks={intro ? introBlocks(blocks, intro.title) : blocks} />
    </View>
  );
}
