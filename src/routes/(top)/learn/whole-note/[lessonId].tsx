export { WholeNoteScreen as default } from '#/learning/notes/WholeNoteScreen';
