import { useRouter } from 'expo-router';
import { hasFailed, isWaiting } from '#/api/read';
import { useMyPracticeCourses } from '#/learning/course/queries';
import { noRequestReason } from '#/learning/course/rules';
import { useNow } from '#/platform/clock';
import { useLessonsRequests } from '#/scheduling/links';
import { useInboxCount } from '#/scheduling/proposals/queries';
import { useUserDirectory } from '#/session/people/directory';
import { Button, Columns, ErrorState, IconButton, Screen } from '#/ui';
import { plural } from '#/ui/dates';
import { HeroSkeleton } from '../hero/HeroCard';
import { NextLessonHero } from '../hero/NextLessonHero';
import { NoLessonCard } from '../hero/NoLessonCard';
import { LateLessonSheets } from '../lesson/LateLessonSheets';
import { useNextAndRest, useLessonTitle } from '../lesson/queries';
import { useLessonSheets } from '../lesson/sheets';
import { EarlierLessons } from './EarlierLessons';
import { UpcomingLessons } from './UpcomingLessons';
import { useLessonWindow } from './window';

const NAMED_LESSONS = 5;

export function StudentLessonsScreen() {
  const router = useRouter();
  const now = useNow();
  const titleOf = useLessonTitle();
  const sheets = useLessonSheets();
  const window = useLessonWindow();
  const { courses, isLoading, isError } = useMyPracticeCourses();
  const reason = isLoading || isError ? null : noRequestReason(courses);
  const waiting = useInboxCount().data?.pendingMyActionCount ?? 0;
  useLessonsRequests(({ inbox }) => inbox && sheets.inbox());

  const { query, lessons, to } = window;
  const { next, rest, read } = useNextAndRest(query, lessons, to, now);
  const { name } = useUserDirectory([next, ...rest].slice(0, NAMED_LESSONS).map((lesson) => lesson?.instructorId));

  return (
    <Screen
      title="Lekcje"
      onRefresh={query.refetch}
      action={
        <IconButton
          icon="inbox"
          label={waiting > 0 ? `Skrzynka, ${plural(waiting, 'sprawa', 'sprawy', 'spraw')} do decyzji` : 'Skrzynka'}
          dot={waiting > 0}
          primary={waiting > 0}
          onPress={sheets.inbox}
        />
      }
    >
      <Columns
        first={
          <>
            {!next && isWaiting(read) && <HeroSkeleton />}
            {!next && hasFailed(read) && (
              <ErrorState message="Nie udało się pobrać lekcji." onRetry={() => void read.refetch()} />
            )}
            {next && (
              <>
                <NextLessonHero
                  lesson={next}
                  now={now}
                  title={titleOf(next, 'Lekcja bez tematu')}
                  teacher={name(next.instructorId)}
                  sheets={sheets}
                />
                {!reason && <Button block size="lg" icon="plus" label="Poproś o termin" onPress={sheets.request} />}
              </>
            )}
            {!next && read.data !== undefined && (
              <NoLessonCard reason={reason} onRequest={sheets.request} onLearn={() => router.dismissTo('/learn')} />
            )}
            {rest.length > 0 && <UpcomingLessons lessons={rest} now={now} onOpen={sheets.open} />}
          </>
        }
        second={<EarlierLessons {...window} now={now} />}
      />
      <LateLessonSheets sheets={sheets} now={now} />
    </Screen>
  );
}
