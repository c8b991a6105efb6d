/*
 * Draws one screen of a lesson according to its type. ScreenView sets the reading size and puts
 * either the intro or a title card on top; a TEXT screen returns early and has no card. The other
 * types go on to Content, which looks up the anchor by its id and picks the view. Code and traces
 * get the anchor itself, while a diagram gets the id.
 */
import type { ReactNode } from 'react';
import { View, StyleSheet } from 'react-native';
import { Rise, Text } from '#/ui';
import { space, radius, useTheme } from '#/ui/theme';
import { CodeLines } from '../code/CodeLines';
import { DiagramScreenView } from '../diagrams/DiagramScreenView';
import { Note } from '../notes/Note';
import { NoteSize, type ReadingSize } from '../notes/NoteInline';
import { markdownBlocks } from '../sanitizer/sanitize';
import { IntroHero, type ScreenIntro } from './IntroHero';
import { TitleCard } from './TitleCard';
import { screenTitle, introBlocks } from './titles';
import { TraceView } from './TraceView';
import type { FragmentScreen, CodeScreen, ScreenAnchor, MediaScreen, TextScreen } from './types';

/** Lessons have larger text than notes. */
const SCREEN_READ: ReadingSize = { size: 16.5, line: 25 };

export const ScreenReading = ({ children }: { children: ReactNode }) => (
  <NoteSize value={SCREEN_READ}>{children}</NoteSize>
);

/** The author's text below code or a diagram. */
const Body = ({ text }: { text?: string }) => (text?.trim() ? <Note blocks={markdownBlocks(text)} /> : null);

function CodeView({ screen, anchor }: { screen: CodeScreen; anchor?: ScreenAnchor }) {
  // A missing highlightLines gives an empty set. The set is a copy, so adding to it leaves the
  // screen's own list as it was.
  const marked = new Set(screen.highlightLines);
  if (anchor?.line !== undefined) marked.add(anchor.line);
  return (
    <View style={{ gap: 10 }}>
      <CodeLines code={screen.code ?? ''} language={screen.language} marked={marked} current={anchor?.line} />
      <Body text={screen.body} />
    </View>
  );
}

/** Shows the description of a picture or a film, which the app doesn't load. */
function MediaView({ screen: { alt, caption } }: { screen: MediaScreen }) {
  const { c } = useTheme();
  return (
    <View role={alt ? 'group' : undefined} aria-label={alt} style={[styles.media, { backgroundColor: c.fill }]}>
      <Text weight={600}>{alt || 'Materiał'}</Text>
      {caption && (
        <Text variant="caption" tone="muted3">
          {caption}
        </Text>
      )}
    </View>
  );
}

function TextView({ screen, intro }: { screen: TextScreen; intro?: ScreenIntro | null }) {
  const blocks = markdownBlocks(screen.markdown);
  // The blocks lose a first heading that equals the intro's title only if there is an intro;
  // otherwise that heading stays, as nothing above repeats it.
  return (
    <View style={{ gap: space.md }}>
      {intro && <IntroHero {...intro} />}
      <Note blocks={intro ? introBlocks(blocks, intro.title) : blocks} />
    </View>
  );
}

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
  // An intro takes the place of TitleCard, so the screen's own title has to appear as a heading
  // below it. Without an intro this is empty and the card alone bears the title. The fragment's
  // title isn't passed on, so a diagram without a caption of its own gets no heading here.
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
  // If several anchors share the id, the first one counts.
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
    // TraceView reads the anchor's step only when it mounts and then keeps its place in state. The
    // key mounts it anew when the anchor changes; without it, the trace would stay at the old
    // step.
    case 'TRACE':
      return <TraceView key={highlightAnchor} screen={screen} anchor={anchor} />;
    // Types that the union doesn't name end up here as well, because reading keeps any text as a
    // type. They show their alt, or "Materiał" if it is missing or empty.
    case 'MEDIA':
    default:
      return <MediaView screen={screen} />;
  }
}

const styles = StyleSheet.create({ media: { gap: 6, padding: 14, borderRadius: radius.panel } });
