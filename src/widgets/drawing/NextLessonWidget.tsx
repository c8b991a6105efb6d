'use no memo';
import { FlexWidget } from '#/platform/system/home-widgets';
import type { WidgetData } from '../data/types';
import { nextLessonView } from '../plans/next-lesson';
import { widgetLinks, Brand, Frame, Label, Row, Words, widgetPalette } from './parts';

export function NextLessonWidget({ data, now }: { data: WidgetData; now: number }) {
  const view = nextLessonView(data, now);
  const { label, stale } = view;
  const header = <Row start={<Label text={label} />} end={<Brand />} />;
  if (view.kind === 'empty')
    return (
      <Frame link={widgetLinks.lessons} label={view.text}>
        {header}
        <Words text={view.text} size={13} lines={2} color={stale ? 'warnFg' : 'text'} />
        <Words text="Otwórz kalendarz" weight={700} color="muted" />
      </Frame>
    );

  const { time, day, who, topic, badge } = view;
  const spoken = [label, day, time, who, topic, badge].filter(Boolean).join(', ');
  return (
    <Frame link={widgetLinks.lesson(view)} label={spoken}>
      {header}
      <FlexWidget style={{ flexDirection: 'row', alignItems: 'flex-end', flexGap: 8 }}>
        <Words text={time} size={26} weight={700} color="hi" />
        {day && <Words text={day} size={14} weight={600} />}
      </FlexWidget>
      <FlexWidget style={{ width: 'match_parent' }}>
        <Words text={who} size={14} weight={700} />
        <Words text={topic} color="muted" />
      </FlexWidget>
      <FlexWidget
        style={{
          width: 'match_parent',
          paddingHorizontal: 8,
          paddingVertical: 4,
          backgroundColor: stale ? widgetPalette.warnBg : widgetPalette.lime,
          borderRadius: 8,
        }}
      >
        <Words text={badge} weight={700} color={stale ? 'warnFg' : 'limeInk'} lines={stale ? 2 : 1} />
      </FlexWidget>
    </Frame>
  );
}
