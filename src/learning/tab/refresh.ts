import { useQueryClient } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import { useCoverageRefresh } from '#/courses/coverage/use-refresh';
import type { MyPracticeCourses } from '../course/queries';
import { PRACTICE_KEY } from '../practice/queries';
import type { LearnCourse } from './course';

const practice = { queryKey: PRACTICE_KEY, type: 'active' } as const;

/** Keeps the tab true: what is old is read again when the student comes back. Gives the way to read all of it now. */
export function useLearnRefresh(mine: MyPracticeCourses, learn: LearnCourse) {
  const client = useQueryClient();
  useFocusEffect(() => void client.refetchQueries({ ...practice, stale: true }, { cancelRefetch: false }));
  useCoverageRefresh(mine.courseId);
  return () => Promise.all([client.refetchQueries(practice), mine.refetch(), learn.refetch()]);
}
