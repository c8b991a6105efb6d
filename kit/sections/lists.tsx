import { View } from 'react-native';
import { ListRow, LongList } from '#/ui';
import Part from '../Part';

const ROWS = Array.from({ length: 2000 }, (_, index) => `Osoba ${index + 1}`);

export default function Lists() {
  return (
    <Part name="LongList, 2000 rows" stack>
      <View style={{ height: 240 }}>
        <LongList
          data={ROWS}
          keyExtractor={(name) => name}
          renderItem={({ item }) => <ListRow title={item} subtitle="Matematyka" chevron onPress={() => {}} />}
        />
      </View>
    </Part>
  );
}
