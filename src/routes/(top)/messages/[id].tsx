export { default } from '#/routes/(tabs)/messages/[id]';
