import { Image, type ImageProps } from 'expo-image';

export type { ImageSource } from 'expo-image';

/** A picture of the device or the service. Without a label it is decoration, which screen readers pass over. */
export const ImageView = ({ accessibilityLabel = '', ...props }: ImageProps) => (
  <Image accessible={accessibilityLabel !== ''} accessibilityLabel={accessibilityLabel} {...props} />
);
