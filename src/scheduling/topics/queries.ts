import { useQuery } from '@tanstack/react-query';
import { ROOT } from '../../api/keys';
import { useScheduleMutation } from '../mutation';
import { decideTopic, getLessonBrief, unpinLessonTopic, type TopicDecision, type TopicSubject } from './api';

export const useLessonBrief = (lessonId: string | null | undefined, enabled = true) =>
  useQuery({
    queryKey: [ROOT.lessons, 'brief', lessonId],
    queryFn: () => getLessonBrief(lessonId ?? ''),
    enabled: enabled && Boolean(lessonId),
    staleTime: 30_000,
    retry: false,
  });

type Decision = { subject: TopicSubject; decision: TopicDecision; lessonId: string };

export const useTopicActions = () => ({
  decide: useScheduleMutation(({ subject, decision, lessonId }: Decision, key) =>
    decideTopic(subject, decision, lessonId, key),
  ),
  unpin: useScheduleMutation(unpinLessonTopic),
});
