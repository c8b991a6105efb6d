import { NAME_TO_COME } from '#/session/people/name-to-come';
import { DottedRow, Icon, Text, type TextTone } from '#/ui';
import { fontSize, type TextVariant } from '#/ui/theme';
import Part from '../Part';

const VARIANTS = Object.keys(fontSize) as TextVariant[];
const TONES: TextTone[] = ['text', 'hi', 'text2', 'muted', 'muted2', 'muted3', 'accent', 'danger', 'warn', 'info'];

export default function Texts() {
  return (
    <>
      <Part name="Variants" stack>
        {VARIANTS.map((variant) => (
          <Text key={variant} variant={variant}>
            {variant} · Następna lekcja o 17:30
          </Text>
        ))}
      </Part>
      <Part name="A name to come">
        <Text>{`17:30 · ${NAME_TO_COME} · Matematyka`}</Text>
      </Part>
      <Part name="DottedRow" stack>
        <DottedRow>
          <Text variant="caption">2 z 6 zaliczonych</Text>
          <Icon name="star" size={13} />
          <Text variant="caption">180 punktów w tym tygodniu</Text>
        </DottedRow>
      </Part>
      <Part name="Tones">
        {TONES.map((tone) => (
          <Text key={tone} tone={tone}>
            {tone}
          </Text>
        ))}
        <Text variant="label" upper tone="muted2">
          Wielkie litery
        </Text>
      </Part>
    </>
  );
}
