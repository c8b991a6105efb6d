import { View } from 'react-native';
import { isWaiting } from '#/api/read';
import { useComposeDailyBrief, useDailyBrief } from '#/courses/artifacts/queries';
import { AiLabel, Button, ErrorText, MarkdownLite, Skeleton } from '#/ui';
import { artifactAiLabel } from '#/ui/marks/ai-label';
import { useSheetWrite } from '#/ui/sheet-write';
import { space } from '#/ui/theme';
import { HomeCard } from './HomeCard';

type Props = {
  /** 2025-03-05 */
  date: string;
  /** Whether there is anything to write about; a brief that exists shows all the same. */
  hasLessons: boolean;
};

/** What AI has put together about the day. */
export function DailyBriefCard({ date, hasLessons }: Props) {
  const query = useDailyBrief(date);
  const compose = useComposeDailyBrief();
  const { run, busy, error } = useSheetWrite();
  const brief = query.data;
  if (!brief && !hasLessons) return null;

  const isLoading = isWaiting(query);
  const write = () =>
    run({
      send: () => compose.mutateAsync({ date, force: Boolean(brief) }),
      notice: () => ({ title: 'Odprawa gotowa' }),
      isSeen: true,
      lost: 'Nie udało się złożyć odprawy.',
    });
  const action = !isLoading && (
    <Button
      label={brief ? 'Od nowa' : 'Złóż'}
      variant={brief ? 'ghost' : 'primary'}
      size="sm"
      loading={busy !== null}
      onPress={() => void write()}
    />
  );
  return (
    <HomeCard title="Odprawa dnia" action={action}>
      {(isLoading || brief || error) && (
        <View style={{ gap: space.sm, paddingHorizontal: space.md, paddingBottom: space.md }}>
          {isLoading && <Skeleton rows={2} height={16} />}
          {brief && (
            <>
              <AiLabel label={artifactAiLabel(brief)} />
              <MarkdownLite text={brief.content} compact />
            </>
          )}
          <ErrorText live>{error}</ErrorText>
        </View>
      )}
    </HomeCard>
  );
}
