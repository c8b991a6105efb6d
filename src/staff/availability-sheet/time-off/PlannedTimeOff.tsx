import { timeOffLabel, unavailabilityKindLabel } from '#/scheduling/availability/time-off';
import { Button, Labeled, ListRow } from '#/ui';
import { fmtDayShort } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import type { TimeOff } from './time-off';

/** Time off that lies ahead, each with a way to take it back. */
export function PlannedTimeOff({ timeOff: { planned, busy, remove } }: { timeOff: TimeOff }) {
  if (planned.length === 0) return null;
  return (
    <Labeled label="Zaplanowane wolne">
      {planned.map((period, index) => (
        <ListRow
          key={period.id}
          title={`${fmtDayShort(period.startsAt)} → ${fmtDayShort(Date.parse(period.endsAt) - 1)}`}
          subtitle={dotted(timeOffLabel(period), unavailabilityKindLabel(period.kind), period.note)}
          right={
            <Button
              label="Usuń"
              variant="ghost"
              size="sm"
              loading={busy === period.id}
              disabled={busy !== null}
              onPress={() => remove(period)}
            />
          }
          last={index === planned.length - 1}
        />
      ))}
    </Labeled>
  );
}
