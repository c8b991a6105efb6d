import { StyleSheet, View } from 'react-native';
import { Button, Sheet, Text } from '#/ui';

type Choice = { label: string; onPress: () => void };

type ChoiceSheetProps = {
  open: boolean;
  onClose: () => void;
  title: string;
  text: string;
  primary: Choice;
  secondary: Choice;
};

/** Offers two ways on. */
export function ChoiceSheet({ open, onClose, title, text, primary, secondary }: ChoiceSheetProps) {
  const choose = ({ onPress }: Choice) => {
    onClose();
    onPress();
  };
  return (
    <Sheet
      open={open}
      onClose={onClose}
      title={title}
      wide="dialog"
      footer={
        <View style={styles.choices}>
          <Button label={primary.label} variant="primary" size="lg" block onPress={() => choose(primary)} />
          <Button label={secondary.label} size="lg" block onPress={() => choose(secondary)} />
        </View>
      }
    >
      <Text tone="text2">{text}</Text>
    </Sheet>
  );
}

const styles = StyleSheet.create({ choices: { flex: 1, gap: 10 } });
