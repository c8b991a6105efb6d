export { PracticePlayer as default } from '#/player/practice/PracticePlayer';
