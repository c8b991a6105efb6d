import type { ComponentProps } from 'react';
import { Text as Span, type TextStyle } from 'react-native';
import { useScaledFont } from '#/platform/reading/font-scale';
import { textLink } from '#/platform/reading/text-link';
import { MONO, Text } from '#/ui';
import { font, fontScaleCap, useTheme } from '#/ui/theme';
import { inlineRuns, type InlineRun } from './note-markup';
import { inlineSegments, type InlineSegment } from './short-markup';

type RichTextProps = Omit<ComponentProps<typeof Text>, 'children'> & {
  text: string;
  /** The whole text is code. */
  mono?: boolean;
  /** Code gets no background. */
  plainCode?: boolean;
  /** Reads the markup of notes, which also has links and backslash escapes. */
  note?: boolean;
  onLink?: (url: string) => void;
  codeFontSize?: number;
};

/** A text with markup, such as code, bold and italics. */
export function RichText({ text, mono, plainCode, note, onLink, codeFontSize, style, ...rest }: RichTextProps) {
  const { c } = useTheme();
  const scaledCode = useScaledFont({ fontSize: codeFontSize }, rest.maxFontSizeMultiplier ?? fontScaleCap.body);
  const runs = note ? inlineRuns(text) : inlineSegments(text, mono).map(toRun);
  const styleOf = ({ bold, italic, code, url }: InlineRun): TextStyle => ({
    ...(bold && { fontFamily: font(700) }),
    ...(italic && { fontStyle: 'italic' }),
    ...(code && { fontFamily: MONO, color: c.infoFg }),
    ...(code && !plainCode && { backgroundColor: c.fill }),
    ...(code && codeFontSize && { fontSize: codeFontSize, ...scaledCode }),
    ...(url && { color: c.infoFg, textDecorationLine: 'underline' }),
  });
  const linkProps = ({ url }: InlineRun) => url && textLink(url, () => onLink?.(url));
  return (
    <Text {...rest} style={[mono && { fontFamily: MONO }, style]}>
      {runs.map((run, index) =>
        run.bold || run.italic || run.code || run.url ? (
          <Span key={index} {...linkProps(run)} style={styleOf(run)}>
            {run.text}
          </Span>
        ) : (
          run.text
        ),
      )}
    </Text>
  );
}

const toRun = ({ kind, text }: InlineSegment): InlineRun => (kind === 'text' ? { text } : { text, [kind]: true });
