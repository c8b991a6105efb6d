import { View } from 'react-native';
import { Button, IconButton, Screen, SearchField, Text } from '#/ui';
import { useTheme } from '#/ui/theme';
import Part from '../Part';

export default function Screens() {
  const { c } = useTheme();
  const window = { height: 260, borderWidth: 1, borderColor: c.line } as const;
  return (
    <>
      <Part name="Screen of a tab" stack>
        <View style={window}>
          <Screen
            title="Wiadomości"
            subtitle="3 nieprzeczytane"
            action={<IconButton icon="plus" label="Nowa" primary />}
          >
            <SearchField placeholder="Szukaj osoby" />
          </Screen>
        </View>
      </Part>
      <Part name="Screen with a way back" stack>
        <View style={window}>
          <Screen
            title="Funkcja kwadratowa i jej zastosowania w zadaniach optymalizacyjnych"
            subtitle="Lekcja 12"
            onBack={() => {}}
            action={<Button size="sm" label="Edytuj" />}
          >
            <Text>Treść</Text>
          </Screen>
        </View>
      </Part>
    </>
  );
}
