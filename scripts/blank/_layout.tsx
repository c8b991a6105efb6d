import { Text } from 'react-native';

// The least app that these tools can build: what our own start-up times are compared with.
export default function Blank() {
  return <Text>pelvan</Text>;
}
