import { useRouter } from 'expo-router';
import { resumePractice } from '../links';
import { ActionLine } from '../ui/ActionLine';
import type { runningTest } from './rules';
import { testTitleOf } from './texts';

type RunningTestLineProps = {
  running: NonNullable<ReturnType<typeof runningTest>>;
  /** The titles of the course's lessons. */
  titles: ReadonlyMap<string, string>;
  last?: boolean;
};

/** The way back to a test that has begun: its clock may be running. */
export function RunningTestLine({ running: { test, sessionId }, titles, last }: RunningTestLineProps) {
  const router = useRouter();
  return (
    <ActionLine
      icon="clock"
      tone="warn"
      title="Sprawdzian w trakcie"
      subtitle={`${testTitleOf(titles, test)} · wróć do niego`}
      onPress={() => resumePractice(router, sessionId)}
      last={last}
    />
  );
}
