import { useQueryClient } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { onForeground } from '#/platform/app-state';
import { createRefreshGate, invalidateCoverage } from './refresh';

/** One for the whole app: the screens of a course refresh it together no oftener than one alone. */
const mayRefresh = createRefreshGate();

/** Reads a course's progress again when its screen is looked at, since classes change it elsewhere. */
export function useCoverageRefresh(courseId: string | null | undefined) {
  const client = useQueryClient();
  const refresh = () => {
    if (courseId && mayRefresh(courseId)) void invalidateCoverage(client, courseId);
  };
  const refreshAgain = useEffectEvent(refresh);
  useFocusEffect(refresh);
  useEffect(() => onForeground(refreshAgain), []);
}
