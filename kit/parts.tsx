import { useLocalSearchParams } from 'expo-router';
import { ScrollView, View } from 'react-native';
import { Text } from '../src/ui';
import { space, useTheme, useWindowClass } from '../src/ui/theme';
import AiLabels from './sections/ai-labels';
import Banners from './sections/banners';
import Buttons from './sections/buttons';
import Cards from './sections/cards';
import Code from './sections/code';
import Colors from './sections/colors';
import Diagrams from './sections/diagrams';
import Files from './sections/files';
import Forms from './sections/forms';
import Icons from './sections/icons';
import Learning from './sections/learning';
import LessonScreens from './sections/lesson-screens';
import Lists from './sections/lists';
import Markdown from './sections/markdown';
import Moments from './sections/moments';
import Navigation from './sections/navigation';
import Notes from './sections/notes';
import Rows from './sections/rows';
import Screens from './sections/screens';
import Sheets from './sections/sheets';
import States from './sections/states';
import Texts from './sections/texts';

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
};

/** What lessons are made of. */
const LESSONS = {
  notes: Notes,
  code: Code,
  diagrams: Diagrams,
  'lesson-screens': LessonScreens,
};

const ALL = { ...KIT, ...LESSONS };

/** The kit, or one section: /parts?only=buttons. All of a lesson's parts are one too: /parts?only=lessons. */
export default function Parts() {
  const { c } = useTheme();
  const { gutter } = useWindowClass();
  const { only } = useLocalSearchParams<{ only?: string }>();
  const sections = only === 'lessons' ? LESSONS : only ? ALL : KIT;
  const shown = Object.entries(sections).filter(([name]) => sections !== ALL || name === only);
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
