export { LessonDetailScreen as default } from '../../../scheduling/student-lessons/LessonDetailScreen';
