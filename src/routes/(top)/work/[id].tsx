export { default } from '#/routes/(tabs)/work/[id]';
