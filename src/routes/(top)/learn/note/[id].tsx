export { NoteReader as default } from '#/learning/notes/NoteReader';
