export { LearnTab as default } from '#/learning/tab/LearnTab';
