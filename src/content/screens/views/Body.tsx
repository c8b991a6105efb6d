import { Note } from '#/content/notes/Note';
import { markdownBlocks } from '#/content/sanitizer/sanitize';

/** What an author says below the code or the diagram. */
export const Body = ({ text }: { text?: string }) => (text?.trim() ? <Note blocks={markdownBlocks(text)} /> : null);
