import { haptic } from '#/platform/touch/haptics';
import { Chip, IconTile, ListRow, type ChipTone, type GlyphName, type TileTone } from '#/ui';

type ActionLineProps = {
  icon: GlyphName;
  title: string;
  subtitle?: string;
  /** Without it the line only tells something. */
  onPress?: () => void;
  tone?: TileTone;
  /** How the thing stands. */
  chip?: { label: string; tone: ChipTone };
  /** The last line of a group has no divider. */
  last?: boolean;
};

/** One thing to do, in a list of them. */
export function ActionLine({ icon, title, subtitle, onPress, tone, chip, last }: ActionLineProps) {
  const press =
    onPress &&
    (() => {
      haptic.select();
      onPress();
    });
  return (
    <ListRow
      left={<IconTile icon={icon} tone={tone} size={32} />}
      title={title}
      subtitle={subtitle}
      right={chip && <Chip {...chip} />}
      rightLabel={chip?.label}
      onPress={press}
      chevron={press !== undefined}
      last={last}
    />
  );
}
