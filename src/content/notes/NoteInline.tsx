import { use, createContext } from 'react';
import type { TextStyle } from 'react-native';
import { font, useTheme } from '#/ui/theme';
import { inlineRuns } from '../inline/note-markup';
import { RichText } from '../inline/RichText';
import { openWebLink } from '../web-link';

export type ReadingSize = { size: number; line: number };

/** The default, for notes outside a lesson. */
const READ: ReadingSize = { size: 15, line: 23 };

/** The text size of all notes inside this context. */
export const NoteSize = createContext(READ);

type NoteInlineProps = {
  text: string;
  size?: number;
  line?: number;
  weight?: 400 | 500 | 600 | 700 | 800;
  color?: string;
  align?: TextStyle['textAlign'];
  /** Makes it a heading of this level. */
  header?: number;
  /** The number of a list item, for a phone: its screen reader would stop at it. */
  heardFirst?: string;
};

/** Code is set slightly smaller, because its font looks larger. */
const codeSize = (size: number) => Math.round(2 * 0.92 * size) / 2;

/** One text of a note. Its links can be opened. */
export function NoteInline({ text, size, line, weight = 400, color, align, header, heardFirst }: NoteInlineProps) {
  const { c } = useTheme();
  const reading = use(NoteSize);
  const fontSize = size ?? reading.size;
  return (
    <RichText
      note
      text={text}
      aria-label={heardFirst && `${heardFirst} ${inlineRuns(text).reduce((said, run) => said + run.text, '')}`}
      role={header ? 'heading' : undefined}
      aria-level={header}
      codeFontSize={codeSize(fontSize)}
      onLink={(url) => void openWebLink(url)}
      style={{
        fontSize,
        lineHeight: line ?? reading.line,
        color: color ?? c.text,
        fontFamily: font(weight),
        textAlign: align,
      }}
    />
  );
}
