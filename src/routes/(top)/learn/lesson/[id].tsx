export { LearnLessonScreen as default } from '#/learning/lesson/LearnLessonScreen';
