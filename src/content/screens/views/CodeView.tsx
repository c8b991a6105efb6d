import { View } from 'react-native';
import { CodeLines } from '#/content/code/CodeLines';
import type { CodeScreen, ScreenAnchor } from '../types';
import { Body } from './Body';

export function CodeView({ screen, anchor }: { screen: CodeScreen; anchor?: ScreenAnchor }) {
  const marked = new Set(screen.highlightLines);
  if (anchor?.line !== undefined) marked.add(anchor.line);
  return (
    <View style={{ gap: 10 }}>
      <CodeLines code={screen.code ?? ''} language={screen.language} marked={marked} current={anchor?.line} />
      <Body text={screen.body} />
    </View>
  );
}
