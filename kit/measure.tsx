// What `npm run measure` times: a press stands for the reply of the service, from which something is drawn.

import { useState } from 'react';
import { ScrollView } from 'react-native';
import { DiagramScreenView } from '#/content/diagrams/DiagramScreenView';
import { Note } from '#/content/notes/Note';
import { markdownBlocks } from '#/content/sanitizer/sanitize';
import { Button } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { TWENTY } from './diagrams';
import { LESSON } from './lesson';

const LONG_NOTE = LESSON.repeat(Math.ceil(30_000 / LESSON.length));

const CONTENT = {
  note: () => <Note blocks={markdownBlocks(LONG_NOTE)} />,
  diagram: () => <DiagramScreenView screen={TWENTY} />,
};

const NAMES = ['note', 'diagram'] as const;

export default function Measure() {
  const { c } = useTheme();
  const [name, show] = useState<(typeof NAMES)[number] | null>(null);
  const Content = name && CONTENT[name];
  return (
    <ScrollView role="main" style={{ backgroundColor: c.bg }} contentContainerStyle={{ padding: space.lg }}>
      {Content ? <Content /> : NAMES.map((each) => <Button key={each} label={each} onPress={() => show(each)} />)}
    </ScrollView>
  );
}
