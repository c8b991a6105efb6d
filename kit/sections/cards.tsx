import { View } from 'react-native';
import { Avatar, Card, Chip, EdgeFade, Text, type ChipTone } from '#/ui';
import { useTheme } from '#/ui/theme';
import Part from '../Part';

const CHIPS: [ChipTone, string][] = [
  ['neutral', 'Oddane'],
  ['muted', 'Co tydzień'],
  ['info', 'Do zrobienia'],
  ['lime', 'Trwa teraz'],
  ['warn', 'Po terminie'],
  ['danger', 'Odwołana'],
  ['positive', 'Zaliczone'],
  ['ok', 'Ocenione'],
  ['pend', 'W trakcie'],
];

export default function Cards() {
  const { c } = useTheme();
  return (
    <>
      <Part name="Card" stack>
        {(['card', 'panel', 'tile'] as const).map((kind) => (
          <Card key={kind} kind={kind}>
            <Text variant="row">{kind}</Text>
            <Text variant="caption" tone="muted">
              Matematyka, poziom rozszerzony
            </Text>
          </Card>
        ))}
        <Card onPress={() => {}} accent={c.lesBd} accessibilityLabel="Do naciśnięcia, z paskiem. Otwórz">
          <Text variant="row">Do naciśnięcia, z paskiem</Text>
        </Card>
      </Part>
      <Part name="EdgeFade" stack>
        <Card>
          <View style={{ height: 56, overflow: 'hidden' }}>
            <Text>
              Na lekcji powtórzyliśmy postać kanoniczną i iloczynową, a potem rozwiązaliśmy cztery zadania z poprzedniej
              matury. Do przećwiczenia zostały zadania z parametrem, także te, w których trzeba rozważyć kilka
              przypadków.
            </Text>
            <EdgeFade edge="bottom" />
          </View>
        </Card>
      </Part>
      <Part name="Chip">
        {CHIPS.map(([tone, label]) => (
          <Chip key={tone} tone={tone} label={label} />
        ))}
      </Part>
      <Part name="Chip with a dot">
        {CHIPS.map(([tone, label]) => (
          <Chip key={tone} tone={tone} label={label} dot />
        ))}
      </Part>
      <Part name="Avatar">
        <Avatar initials="ZK" size={24} />
        <Avatar initials="ZK" />
        <Avatar initials="MW" size={48} />
        <Avatar initials="?" size={88} />
      </Part>
    </>
  );
}
