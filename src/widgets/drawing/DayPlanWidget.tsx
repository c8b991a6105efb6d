'use no memo';
import { FlexWidget } from '#/platform/system/home-widgets';
import type { WidgetData } from '../data/types';
import { dayPlanView, type DayPlanRow } from '../plans/day-plan';
import { widgetLinks, Brand, Chip, Frame, opens, Row, scaled, StaleNote, Words } from './parts';

export function DayPlanWidget({ data, now }: { data: WidgetData; now: number }) {
  const { title, count, rows, more, stale, empty } = dayPlanView(data, now);
  const { pending } = data;
  return (
    <Frame link={widgetLinks.lessons} label={`${title}, ${count}`}>
      <Row
        start={
          <FlexWidget style={{ width: 'match_parent', flexDirection: 'row', alignItems: 'center', flexGap: 6 }}>
            <Words text={title} size={14} weight={700} color="hi" />
            {/* Where there is no room for both, this one is cut. */}
            <FlexWidget style={{ flex: 1 }}>
              <Words text={count} color="muted" />
            </FlexWidget>
          </FlexWidget>
        }
        end={
          <FlexWidget style={{ flexDirection: 'row', alignItems: 'center', flexGap: 6 }}>
            {!stale && !!pending && <Chip text={`${pending} do decyzji`} color="bandFg" on="band" />}
            <Brand />
          </FlexWidget>
        }
      />
      {empty ? (
        <Words text={empty} size={13} lines={2} color={stale ? 'warnFg' : 'muted'} />
      ) : (
        <FlexWidget style={{ width: 'match_parent', flexGap: 6 }}>
          {rows.map((row) => (
            <Lesson key={row.key} row={row} />
          ))}
        </FlexWidget>
      )}
      <Footer more={more} stale={stale && !empty} />
    </Frame>
  );
}

/** Empty, it still holds the rows in the middle. */
function Footer({ more, stale }: { more: number; stale: boolean }) {
  if (stale) return <StaleNote />;
  return more > 0 ? <Words text={`+${more} więcej`} size={11} color="muted3" /> : <FlexWidget />;
}

function Lesson({ row }: { row: DayPlanRow }) {
  const { time, who, topic, phase, note } = row;
  const isPast = phase === 'past';
  const isLive = phase === 'live';
  const said = note && isLive ? `trwa ${note}` : note;
  return (
    <FlexWidget
      {...opens(widgetLinks.lesson(row), [time, who, topic, said].filter(Boolean).join(', '))}
      style={{ width: 'match_parent', flexDirection: 'row', alignItems: 'center', flexGap: 8 }}
    >
      <FlexWidget style={{ width: scaled(42) }}>
        <Words text={time} size={13} weight={700} color={isPast ? 'muted3' : 'text'} />
      </FlexWidget>
      <FlexWidget style={{ flex: 1 }}>
        <Words text={who} size={13} weight={700} color={isPast ? 'muted' : 'text'} />
        <Words text={topic} size={11} color="muted" />
      </FlexWidget>
      {said && <Chip text={said} color={isLive ? 'limeInk' : 'warnFg'} on={isLive ? 'lime' : 'warnBg'} />}
    </FlexWidget>
  );
}
