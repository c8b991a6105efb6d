export { WorkScreen as default } from '#/review/queues/WorkScreen';
