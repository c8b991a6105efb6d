import { useState } from 'react';
import { haptic } from '#/platform/touch/haptics';
import { Button, Card, ErrorState, Skeleton, Text } from '#/ui';
import { HomeworkRow } from '../HomeworkRow';
import { homeworkSplit } from '../rules';
import type { HomeworkItem } from '../types';
import type { Loading } from './rules';

type Props = {
  tasks: readonly HomeworkItem[];
  lists: Loading;
  onBack: () => void;
  onPick: (item: HomeworkItem) => void;
};

export function TasksToPick({ tasks, lists, onBack, onPick }: Props) {
  const [showsDone, setShowsDone] = useState(false);
  const { open, done } = homeworkSplit(tasks);
  const shown = showsDone ? [...open, ...done] : open;
  const isEmpty = tasks.length === 0;
  return (
    <>
      <Button
        label="Inna lekcja"
        icon="chevronLeft"
        variant="ghost"
        style={{ alignSelf: 'flex-start' }}
        onPress={onBack}
      />
      {isEmpty && lists.isError && <ErrorState compact message="Nie udało się pobrać zadań." onRetry={lists.onRetry} />}
      {isEmpty && !lists.isError && lists.isLoading && <Skeleton rows={2} height={56} />}
      {isEmpty && !lists.isError && !lists.isLoading && <Text tone="muted">Brak zadań.</Text>}
      {shown.length > 0 && (
        <Card kind="rows">
          {shown.map((item, index) => (
            <HomeworkRow key={item.assignment.id} item={item} last={index === shown.length - 1} onOpen={onPick} />
          ))}
        </Card>
      )}
      {!showsDone && done.length > 0 && (
        <Button
          label={`Pokaż oddane (${done.length})`}
          iconRight="chevronDown"
          variant="ghost"
          onPress={() => {
            haptic.select();
            setShowsDone(true);
          }}
        />
      )}
    </>
  );
}
