import { StyleSheet, View } from 'react-native';
import { useGoBack } from '#/platform/window/go-back';
import { Button, EmptyState } from '#/ui';
import { useTheme } from '#/ui/theme';

export function LiveSessionRoomWeb() {
  const { c } = useTheme();
  const back = useGoBack('/');
  return (
    <View style={[styles.page, { backgroundColor: c.bg }]}>
      <EmptyState
        title="Pokój lekcji działa tylko w aplikacji na telefonie"
        action={<Button icon="arrowLeft" label="Wróć" onPress={back} />}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, justifyContent: 'center' } });
