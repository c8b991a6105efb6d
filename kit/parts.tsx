import { useLocalSearchParams } from 'expo-router';
import { useEffect } from 'react';
import { Platform, ScrollView, View } from 'react-native';
import { Text } from '#/ui';
import { space, useTheme, useWindowClass } from '#/ui/theme';
import AiLabels from './sections/ai-labels';
import Banners from './sections/banners';
import Buttons from './sections/buttons';
import Cards from './sections/cards';
import Code from './sections/code';
import Colors from './sections/colors';
import Diagrams from './sections/diagrams';
import Feedback from './sections/feedback';
import Files from './sections/files';
import Forms from './sections/forms';
import Icons from './sections/icons';
import Interactive from './sections/interactive';
import Learning from './sections/learning';
import LessonScreens from './sections/lesson-screens';
import Lists from './sections/lists';
import Markdown from './sections/markdown';
import Moments from './sections/moments';
import Navigation from './sections/navigation';
import Notes from './sections/notes';
import Questions from './sections/questions';
import Results from './sections/results';
import Rows from './sections/rows';
import Screens from './sections/screens';
import Sheets from './sections/sheets';
import States from './sections/states';
import Texts from './sections/texts';
import Widgets from './sections/widgets';

const KIT = {
  texts: Texts,
  icons: Icons,
  buttons: Buttons,
  banners: Banners,
  cards: Cards,
  rows: Rows,
  lists: Lists,
  'ai-labels': AiLabels,
  forms: Forms,
  files: Files,
  moments: Moments,
  sheets: Sheets,
  states: States,
  markdown: Markdown,
  learning: Learning,
  screens: Screens,
  navigation: Navigation,
  colors: Colors,
  widgets: Widgets,
};

/** What lessons are made of. */
const LESSONS = {
  notes: Notes,
  code: Code,
  diagrams: Diagrams,
  'lesson-screens': LessonScreens,
};

/** What students answer, and how it goes on. */
const PLAYERS = {
  questions: Questions,
  feedback: Feedback,
  results: Results,
  interactive: Interactive,
};

const ALL = { ...KIT, ...LESSONS, ...PLAYERS };
const GROUPS: Record<string, Partial<typeof ALL>> = { kit: KIT, lessons: LESSONS, players: PLAYERS };

/**
 * The kit, or one section: /parts?only=buttons. So are all parts of lessons and of players: /parts?only=lessons. With
 * type=200%25 for a reader who has texts twice as large.
 */
export default function Parts() {
  const { c } = useTheme();
  const { gutter } = useWindowClass();
  const { only, type = '' } = useLocalSearchParams<{ only?: string; type?: string }>();
  useEffect(() => {
    // On a phone the system says how large.
    if (Platform.OS === 'web') document.documentElement.style.fontSize = type;
  }, [type]);
  const group = only ? GROUPS[only] : KIT;
  const shown = Object.entries(group ?? ALL).filter(([name]) => group || name === only);
  return (
    <ScrollView role="main" style={{ backgroundColor: c.bg }} contentContainerStyle={{ padding: gutter, gap: 40 }}>
      {shown.map(([name, Section]) => (
        <View key={name} style={{ gap: space.lg }}>
          <Text variant="screen" tone="hi" role="heading">
            {name}
          </Text>
          <Section />
        </View>
      ))}
    </ScrollView>
  );
}
