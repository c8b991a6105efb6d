export { default } from '#/routes/(tabs)/lessons/[id]';
