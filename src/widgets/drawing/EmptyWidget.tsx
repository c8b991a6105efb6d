'use no memo';
import { Brand, Frame, Label, Row, Words } from './parts';

/** In place of a plan: why there is none. */
export const EmptyWidget = ({ reason }: { reason: string }) => (
  <Frame label={reason}>
    <Row start={<Label text="pelvan" />} end={<Brand />} />
    <Words text={reason} size={13} lines={3} />
    <Words text="Otwórz aplikację" weight={700} color="lime" />
  </Frame>
);
