import { AiLabel } from '#/ui';
import Part from '../Part';

export default function AiLabels() {
  return (
    <>
      <Part name="Press to read what it means" stack>
        <AiLabel label="AI_GENERATED" />
        <AiLabel label="AI_ASSISTED_REVIEWED" />
      </Part>
      <Part name="Inside something that is pressed itself">
        <AiLabel label="AI_GENERATED" interactive={false} />
        <AiLabel label="AI_GENERATED" interactive={false} variant="icon" />
      </Part>
    </>
  );
}
