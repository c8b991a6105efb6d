export { InteractiveLessonRoute as default } from '#/player/interactive/InteractivePlayer';
