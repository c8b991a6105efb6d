import { View } from 'react-native';
import { DiagramScreenView } from '#/content/diagrams/DiagramScreenView';
import { screenTitle } from '#/content/titles';
import { TraceView } from '#/content/traces/TraceView';
import { Rise, Text } from '#/ui';
import { space } from '#/ui/theme';
import type { FragmentScreen } from '../types';
import { Body } from './Body';
import { CodeView } from './CodeView';
import { IntroHero, type ScreenIntro } from './IntroHero';
import { MediaView } from './MediaView';
import { ScreenReading } from './ScreenReading';
import { TextView } from './TextView';
import { TitleCard } from './TitleCard';

type ScreenViewProps = {
  screen: FragmentScreen;
  /** The id of the anchor to mark. */
  highlightAnchor?: string;
  /** For the first screen of a fragment. */
  intro?: ScreenIntro | null;
  fragmentTitle?: string;
};

/** One screen of an interactive lesson. */
export function ScreenView({ screen, highlightAnchor, intro, fragmentTitle }: ScreenViewProps) {
  if (screen.type === 'TEXT') {
    return (
      <ScreenReading>
        <TextView screen={screen} intro={intro} />
      </ScreenReading>
    );
  }
  const title = intro && screenTitle(screen);
  return (
    <ScreenReading>
      <View style={{ gap: space.md }}>
        {intro ? <IntroHero {...intro} /> : <TitleCard screen={screen} fragmentTitle={fragmentTitle} />}
        <Rise index={1} style={{ gap: space.md }}>
          {title && (
            <Text variant="section" weight={700} tone="hi" role="heading">
              {title}
            </Text>
          )}
          <Content screen={screen} highlightAnchor={highlightAnchor} />
        </Rise>
      </View>
    </ScreenReading>
  );
}

type ContentProps = { screen: Exclude<FragmentScreen, { type: 'TEXT' }>; highlightAnchor?: string };

function Content({ screen, highlightAnchor }: ContentProps) {
  const anchor = screen.anchors?.find(({ id }) => id === highlightAnchor);
  switch (screen.type) {
    case 'CODE':
      return <CodeView screen={screen} anchor={anchor} />;
    case 'DIAGRAM':
      return (
        <>
          <DiagramScreenView screen={screen} highlightAnchor={highlightAnchor} />
          <Body text={screen.body} />
        </>
      );
    case 'TRACE':
      return <TraceView key={highlightAnchor} screen={screen} anchor={anchor} />;
    case 'MEDIA':
      return <MediaView screen={screen} />;
  }
}
