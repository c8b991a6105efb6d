export { Image as ImageView, type ImageSource } from 'expo-image';
