import { isWaiting } from '#/api/read';
import { ChipField, Labeled, Skeleton, Stepper } from '#/ui';
import { fmtDayShort } from '#/ui/dates';
import { height } from '#/ui/theme';
import type { RequestTerm } from './choice';
import { canEndByDate, clampCount, SERIES_DEFAULT_COUNT, SERIES_MIN_COUNT } from './rules';

const MOST = 52;

type Props = Pick<RequestTerm, 'policy' | 'end' | 'setEnd' | 'limit'>;

/** How long a weekly series runs: up to a date, where the school allows that, or for a number of lessons. */
export function SeriesFields({ policy: read, end, setEnd, limit }: Props) {
  const policy = read.data;
  // The terms below keep their place.
  if (isWaiting(read)) {
    return (
      <Labeled label="Do kiedy">
        <Skeleton rows={2} height={height.field} />
      </Labeled>
    );
  }
  if (!policy || !end) return null;
  const { seriesMaxUntil: until, seriesMaxUntilEndsAt: endsAt } = policy;
  const max = limit ?? policy.seriesMaxCount;
  const setCount = (count: number) => setEnd({ kind: 'count', count: clampCount(count, max) });
  const kinds = [
    ...(canEndByDate(policy) && endsAt ? [{ id: 'until', label: `Do ${fmtDayShort(endsAt)}` }] : []),
    { id: 'count', label: 'Liczba lekcji' },
  ];
  return (
    <>
      <ChipField
        label="Do kiedy"
        items={kinds}
        value={end.kind}
        onChange={(kind) => {
          if (kind === 'until' && until && endsAt) setEnd({ kind, until, endsAt });
          else setCount(max ?? SERIES_DEFAULT_COUNT);
        }}
      />
      {end.kind === 'count' && (
        <Stepper
          value={end.count}
          onChange={setCount}
          min={SERIES_MIN_COUNT}
          max={max ?? MOST}
          suffix="lekcji"
          label="Liczba lekcji"
        />
      )}
    </>
  );
}
