'use no memo';
import { FlexWidget } from '#/platform/system/home-widgets';
import type { WidgetData } from '../data/types';
import { isStale } from '../plans/time';
import {
  widgetLinks,
  Brand,
  Frame,
  Label,
  opens,
  Row,
  StaleNote,
  Words,
  widgetPalette,
  type WidgetColor,
} from './parts';

const TITLE = 'Czeka na Ciebie';

export function CountersWidget({ data, now }: { data: WidgetData; now: number }) {
  const { pending, unread, fetchedAt } = data;
  return (
    <Frame label={TITLE}>
      <Row start={<Label text={TITLE} />} end={<Brand />} />
      <Counter
        count={pending}
        caption={pending === 1 ? 'prośba o termin' : 'prośby o termin'}
        link={widgetLinks.proposals}
        color="bandFg"
        on="band"
      />
      <Counter
        count={unread}
        caption={unread === 1 ? 'nowa wiadomość' : 'nowe wiadomości'}
        link={widgetLinks.messages}
        color="chipFg"
        on="chipBg"
      />
      {isStale(fetchedAt, now) && <StaleNote />}
    </Frame>
  );
}

type CounterProps = { count: number | null; caption: string; link: string; color: WidgetColor; on: WidgetColor };

function Counter({ count, caption, link, color, on }: CounterProps) {
  const shown = count === null ? '–' : String(count);
  return (
    <FlexWidget
      {...opens(link, `${caption}: ${count ?? 'brak danych'}`)}
      style={{ width: 'match_parent', flexDirection: 'row', alignItems: 'center', flexGap: 8 }}
    >
      <FlexWidget
        style={{
          width: 36,
          height: 36,
          justifyContent: 'center',
          alignItems: 'center',
          backgroundColor: widgetPalette[on],
          borderRadius: 10,
        }}
      >
        <Words text={shown} size={15} weight={700} color={color} />
      </FlexWidget>
      <FlexWidget style={{ flex: 1 }}>
        <Words text={caption} lines={2} />
      </FlexWidget>
    </FlexWidget>
  );
}
